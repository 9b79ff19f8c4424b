namespace Tests.Client;

public sealed class RandomPlayTests(RichPlayer rich) : RulesTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whatever_is_done_in_whatever_order_every_change_has_its_reason(int seed) => new RandomPlay(rich, seed).Play(3_000);
}
