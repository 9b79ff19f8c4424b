// The console output of servers and connections is shown only for tests that fail.
[assembly: CaptureConsole]
