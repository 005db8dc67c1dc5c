namespace Lumaret.Platform;

/// <summary>The looks that the game knows, by the ids of their table rows.</summary>
public enum StyleType
{
    Tovrin = 1,
    Tovrin2 = 5,
    Flare = 7,
    Flare2 = 8,
    Tovrin3 = 101,
    Tovrin102 = 102,
    Journey201 = 201,
    Journey202 = 202,
    Journey203 = 203,
}

/// <summary>The look in use, and the names of the assets that views build from. The look's own resource manager replaces most of it at start-up.</summary>
public sealed class StyleManager : Singleton<StyleManager>
{
    public StyleType CurStyleType { get; private set; } = StyleType.Tovrin;

    /// <summary>The form that opens when the classic game is over.</summary>
    public UIFormId GameOverForm { get; set; }

    /// <summary>What a tap anywhere on the screen shows.</summary>
    public int ScreenTapType { get; set; }

    public bool UseThousandSeparator { get; set; }

    /// <summary>The groups of the tray have the colours 0 to this, less one.</summary>
    public int BlockColorCount { get; set; }

    public string BlockResource { get; set; } = "Color2/block";

    public string BlockGroupResource { get; set; } = "Color2/block_group";

    public string BottomStageResource { get; set; } = "";

    /// <summary>The look for an id of the experiments. What they cannot choose is the usual one.</summary>
    public static StyleType NVStyleToStyleType(int nvId) => nvId is 101 or 102 or 201 or 202 or 203 ? (StyleType)nvId : StyleType.Tovrin;

    public void Init()
    {
        GameOverForm = UIFormId.GameOverForm;
        InitSetting();
    }

    public void ChangeStyle(StyleType styleType)
    {
        CurStyleType = styleType;
        Init();
        ObjectPool.ClearPoolObject();
    }

    /// <summary>Takes the measures of the look from the tables. What has no row there stays as it is.</summary>
    private void InitSetting()
    {
        var tables = Host.Current.DataTables;
        if (tables.GetDataRow<DRBlockSetting>((int)CurStyleType) is { } block)
            (GameConfig.BlockWidth, GameConfig.BlockHeight) = (block.BlockWidth, block.BlockHeight);
        if (tables.GetDataRow<DRStyleSetting>((int)CurStyleType) is { } style)
            (ScreenTapType, UseThousandSeparator) = (style.ScreenTapType, style.UseThousandSeparator);
    }
}
