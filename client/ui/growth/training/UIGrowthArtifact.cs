using Engine.Assets;
using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The artifacts, and the draws for more. Each copy allows one try to raise the artifact's level.</summary>
public sealed class UIGrowthArtifact : StatePanel
{
    RowList list = null!;
    PriceButton summonBtn1 = null!;
    PriceButton summonBtn2 = null!;
    ArtifactDrawResult popupDrawResults = null!;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.ARTIFACT, PropertySyncType.USER];

    protected override void Built()
    {
        On(summonBtn1.Button, () => summonArtifact(1), "SOUND_SFX_SUMMON");
        On(summonBtn2.Button, () => summonArtifact(2), "SOUND_SFX_SUMMON");
    }

    protected override void updateItemList()
    {
        list.Show<ArtifactRow, ArtifactInfoData>(Tables.GetArtifactInfoDatas(), static (row, artifact) => row.Show(artifact));
        summonBtn1.ShowDraw(ShopType.SHOP_ARTIFACT_DRAW, 1);
        summonBtn2.ShowDraw(ShopType.SHOP_ARTIFACT_DRAW, 2);
    }

    void summonArtifact(int shopId) => popupDrawResults.SetData(Player.Instance.DrawArtifact(shopId), shopId);

    public static Sprite? Picture(ArtifactInfoData artifact) => ResourceManager.Instance.GetSpriteFromAtlas("UI_Artifact", artifact.IconImg);
}

/// <summary>Shows drawn artifacts.</summary>
public sealed class ArtifactDrawResult : DrawResult
{
    protected override ShopType ShopType => ShopType.SHOP_ARTIFACT_DRAW;

    public void SetData(List<int> results, int shopId) => Open(results.ConvertAll(Cell), DrawType.DRAW_NONE, shopId);

    protected override List<Func<Node, Node?>> DrawItems(int shopId) => Player.Instance.DrawArtifact(shopId).ConvertAll(Cell);

    static Func<Node, Node?> Cell(int id) => parent =>
    {
        var cell = ResourceManager.Instance.GetResource<Template>("ArtifactFrame")!.Make(parent);
        cell.Get<ItemCell>()!.Icon = UIGrowthArtifact.Picture(DataGame.Instance.CommonData.GetArtifactInfoData(id)!);
        return cell;
    };
}

/// <summary>An artifact with its copies. Once it can't grow any more, they are worth diamonds.</summary>
public sealed class ArtifactRow : Component
{
    Node iconFrame = null!;
    Image icon = null!;
    Text count = null!;
    Text title = null!;
    Text desc = null!;
    Text ability = null!;
    Button actionBtn = null!;
    Text actionText = null!;
    Text actionProb = null!;
    Text actionMax = null!;
    ArtifactInfoData artifact = null!;

    ArtifactProperty? Own => Player.Instance.Storage.GetArtifact(artifact.AbilityType);

    public void Show(ArtifactInfoData artifact)
    {
        this.artifact = artifact;
        var (tables, texts, type) = (DataGame.Instance.CommonData, DataText.Instance, artifact.AbilityType);
        var (level, copies) = (Own?.Level ?? 0, Own?.Count ?? 0);
        var isFinished = level >= artifact.MaxLevel;
        icon.Sprite = UIGrowthArtifact.Picture(artifact);
        count.Value = $"x{copies}";
        title.Value = $"+{level} {texts.GetText(artifact.NameAlias)}";
        desc.Value = DataGame.GetAbilityText(type);
        ability.Value = AbilityLine.Next(type, tables.GetArtifactAbilityData(type).LevelValues, level, artifact.MaxLevel);
        actionText.Value = texts.GetText(isFinished ? "TEXT_EXTRACTION" : "TEXT_ENHANCEMENT");
        actionProb.Value = isFinished ? "100%" : $"{texts.GetText("TEXT_SUCCESS_PROB")} {Player.Instance.GetArtifactChance(level) * 0.1:N1}%";
        actionMax.Node.ActiveSelf = isFinished && copies == 0;
        actionText.Node.ActiveSelf = actionProb.Node.ActiveSelf = !actionMax.Node.ActiveSelf;
        actionBtn.Interactable = copies > 0;
    }

    protected override void Built() => actionBtn.Get<UIButton>()!.SetAction(levelUp);

    /// <summary>At the last level it exchanges the copies for diamonds.</summary>
    void levelUp(int repeatCount)
    {
        if (Own is not { Count: > 0 } own)
            return;
        if (own.Level >= artifact.MaxLevel)
        {
            Player.Instance.ExtractionArtifact(artifact.AbilityType);
            return;
        }

        var (level, copies) = (own.Level, own.Count);
        Player.Instance.LevelUpArtifact(artifact.AbilityType, repeatCount);
        var gained = own.Level - level;
        if (gained > 0)
            levelUpResult(success: true);
        if (copies - own.Count > gained)
            levelUpResult(success: false);
    }

    void levelUpResult(bool success)
    {
        if (success)
            DataGame.CreateEffectFromObjectPool(iconFrame, "UIEffect/MagicPillarBlastYellow", 2.1f, default);
        Player.Say(success ? "TEXT_ENHANCEMENT_SUCCESS" : "TEXT_ENHANCEMENT_FAILURE");
    }
}
