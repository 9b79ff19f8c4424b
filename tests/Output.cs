// What servers and connections say while they run is shown only where a test fails.
[assembly: CaptureConsole]
