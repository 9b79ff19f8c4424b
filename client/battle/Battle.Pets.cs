namespace Kestrune;

/// <summary>The pets of the two heroes.</summary>
public sealed partial class Battle
{
    readonly Pet?[] _petList = new Pet?[2];

    void updatePet()
    {
        Accompany(0, Player.Instance.Storage.GetEquippedPetId(), hero);
        Accompany(1, BattleContentsType switch
        {
            BattleContentsType.LEAGUE => DataGame.Instance.CommonData.GetDummyInfoByIndex(StageNo - 1)?.PetId ?? 0,
            BattleContentsType.LEAGUE_USER or BattleContentsType.DUEL => OpponentStorage.GetEquippedPetId(),
            _ => 0,
        }, opponent);
    }

    void Accompany(int slot, int petId, Character owner)
    {
        if (_petList[slot] is { } shown && shown.PetId == petId)
        {
            shown.Init(petId, owner);
            return;
        }

        _petList[slot]?.RemovePet();
        _petList[slot] = null;
        // The table may lack the pet: it was switched off, or the opponent's game is newer.
        if (DataGame.Instance.CommonData.GetPetDatas().Find(row => row.Id == petId) is not { } data ||
            ObjectPool.Instance.GetObject(data.Prefab, owner.Node, true)?.Get<Pet>() is not { } pet)
            return;

        _petList[slot] = pet;
        pet.Init(petId, owner);
    }

    /// <summary>The winner's pet plays its attack clip, the loser's its death clip.</summary>
    void ShowPets(bool isWon)
    {
        _petList[0]?.ChangeState(isWon ? CreatureState.ATTACK : CreatureState.DEAD);
        _petList[1]?.ChangeState(isWon ? CreatureState.DEAD : CreatureState.ATTACK);
    }
}
