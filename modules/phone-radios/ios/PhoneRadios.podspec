Pod::Spec.new do |s|
  s.name             = 'PhoneRadios'
  s.version          = '1.0.0'
  s.summary          = 'Tells whether the phone can reach devices nearby'
  s.author           = 'Halvora'
  s.homepage         = 'https://docs.expo.dev/modules/'
  s.license          = { :type => 'Proprietary' }
  s.platforms        = { :ios => '16.4' }
  s.source           = { :git => '' }
  s.static_framework = true
  s.source_files     = '**/*.swift'
  s.dependency 'ExpoModulesCore'
end
