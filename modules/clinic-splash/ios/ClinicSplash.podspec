Pod::Spec.new do |s|
  s.name             = 'ClinicSplash'
  s.version          = '1.0.0'
  s.summary          = 'Shows the clinic\'s name and logo while the app loads'
  s.author           = 'Halvora'
  s.homepage         = 'https://docs.expo.dev/modules/'
  s.license          = { :type => 'Proprietary' }
  s.platforms        = { :ios => '16.4' }
  s.source           = { :git => '' }
  s.static_framework = true
  s.source_files     = '**/*.swift'
  s.dependency 'ExpoModulesCore'
end
