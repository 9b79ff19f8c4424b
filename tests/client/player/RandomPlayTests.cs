namespace Tests.Client;

public sealed class RandomPlayTests(RichPlayer rich) : RulesTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Random_actions_never_lose_or_create_money_and_items(int seed) => new RandomPlay(rich, seed).Play(3_000);
}
