namespace Tests;

public sealed class StartTests
{
    [Fact]
    public void The_wire_finds_the_model_under_its_own_assembly_name() =>
        Assert.Equal("GameStruct", typeof(GameStruct.RewardData).Assembly.GetName().Name);
}
