using Desktop;

namespace Tests.Desktop;

public sealed class PaceTests
{
    [Theory]
    [InlineData(60)]
    [InlineData(45)]
    [InlineData(30)]
    [InlineData(7)]
    [InlineData(4)]
    public void The_game_takes_sixty_steps_a_second_at_any_rate_of_pictures(int rate)
    {
        var pace = new Pace();
        var steps = 0;
        for (var picture = 0; picture < rate * 60; picture++)
        {
            // Frames are alternately 2 ms late and 2 ms early.
            var due = pace.Take(TimeSpan.FromSeconds(1.0 / rate) + TimeSpan.FromMilliseconds(picture % 2 == 0 ? 2 : -2));
            Assert.InRange(due, 60 / rate, (60 + rate - 1) / rate);
            steps += due;
        }

        Assert.InRange(steps, 3599, 3601);
    }
}
