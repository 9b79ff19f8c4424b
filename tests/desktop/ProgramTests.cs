using System.Diagnostics;

namespace Tests.Desktop;

public sealed class ProgramTests
{
    [Fact]
    public async Task Without_OpenGL_the_player_reads_a_sentence()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "elsewhere OpenGL is part of the system");
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "sardove"))
        {
            ArgumentList = { "--shot", "never.png", "--server", "127.0.0.1:1", "--data", Path.GetTempPath() },
            Environment = { ["SDL_VIDEO_EGL_DRIVER"] = "nowhere.so", ["SDL_OPENGL_LIBRARY"] = "nowhere.so" },
            RedirectStandardError = true,
        };
        using var program = Process.Start(start)!;
        var told = await program.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken);
        await program.WaitForExitAsync(TestContext.Current.CancellationToken);

        Assert.Equal(1, program.ExitCode);
        Assert.Contains("no picture can be taken", told, StringComparison.Ordinal);
        Assert.DoesNotContain("   at ", told, StringComparison.Ordinal);
    }
}
