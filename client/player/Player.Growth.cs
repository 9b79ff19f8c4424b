using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>Detects changes of the sources of the hero's values and the reward rates, so that rules need not report them.</summary>
public sealed partial class Player
{
    static readonly PropertySyncType[] GrowthSections =
        [HERO_STATUS, HERO_ABILITY, EQUIPMENT, TRAINING, MEDAL, ARTIFACT, ELIXIR, TATTOO, ASSIST_OPTION, COSTUME, PET, RING_COLLECTION, BAGUA,
            DEVIL_CHALLENGE, DIMENSION_SWORD, HERO_PASSIVE, EQUIPMENT_COLLECTION];

    GrowthSources growthSources;
    List<IapData>? vipPackages;
    int growthVersion;

    /// <summary>Rises whenever one of the growth sources has changed.</summary>
    public int GrowthVersion
    {
        get
        {
            var now = ReadGrowthSources();
            if (now != growthSources)
                (growthSources, growthVersion) = (now, growthVersion + 1);
            return growthVersion;
        }
    }

    void NoteGrowth(PropertyStorage storage, PropertySyncType section)
    {
        if (storage == propStorage && GrowthSections.Contains(section))
            NoteGrowth();
    }

    void NoteGrowth() => growthVersion++;

    GrowthSources ReadGrowthSources()
    {
        var (user, hero, packages) = (UserProperty, propStorage.GetEquippedHero(CreatureType.KNIGHT), 0);
        foreach (var product in vipPackages ??= Products(IapType.IAP_VIP))
            packages = packages * 2 + (propStorage.GetItem(ItemType.IAP, product.DataId) != null ? 1 : 0);
        return new(
            hero?.DataId ?? 0, hero?.TranscendenceLevel ?? 0, GetCurrentPromotionId(),
            (user.TattooPage, user.AdvancedTattooPage, user.AssistOptionPage, user.BaguaPage),
            (BuffLevel(1), BuffLevel(2), BuffLevel(3), BuffLevel(4)), PremiumBuffOn, packages);

        int BuffLevel(int id) => AdBuffActivated(id) ? 1 + DataGame.GetAdBuffLevel(GrowthOfAdBuff(id)) : 0;
    }

    /// <summary>Sources in sections that change every second for other reasons, and sources that are not in the state.</summary>
    readonly record struct GrowthSources(
        int Hero, int Transcendence, int Rank, (byte, byte, byte, byte) Pages, (int, int, int, int) AdBuffs, bool HasPremiumBuff, int Packages);
}
