namespace GameStruct;

public struct RewardData;
