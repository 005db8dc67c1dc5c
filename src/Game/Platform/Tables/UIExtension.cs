namespace Lumaret.Platform;

/// <summary>Opens and closes forms by their id: <c>GameEntry.UI.OpenUIForm(UIFormId.MsgTip, "Hello")</c>.</summary>
public static class UIExtension
{
    private const int LoadPriority = 50;

    /// <summary>Opens a form, unless it is open or about to open and may be so only once.</summary>
    /// <returns>The number of this opening, or null when nothing was opened.</returns>
    public static int? OpenUIForm(this Forms ui, UIFormId uiFormId, object? userData = null)
    {
        if (RowOf(uiFormId) is not { } row)
            return null;
        string asset = AssetUtility.GetUIFormAsset(row.AssetName);
        if (!row.AllowMultiInstance && (ui.IsLoading(asset) || ui.Get(asset) != null))
            return null;
        return ui.Open(asset, row.UIGroupName, LoadPriority, row.PauseCoveredUIForm, userData);
    }

    /// <summary>Closes an open form at once.</summary>
    public static void CloseUIForm(this Forms ui, UIFormId uiFormId)
    {
        if (ui.GetUIForm(uiFormId) is { } form)
            ui.Close(form);
        else
            Logging.LogError($"{uiFormId} is not open and cannot be closed");
    }

    public static bool HasUIForm(this Forms ui, UIFormId uiFormId) => ui.GetUIForm(uiFormId) != null;

    public static UGuiForm? GetUIForm(this Forms ui, UIFormId uiFormId) =>
        RowOf(uiFormId) is { } row ? (UGuiForm?)ui.Get(AssetUtility.GetUIFormAsset(row.AssetName)) : null;

    public static bool IsLoadingUIForm(this Forms ui, UIFormId uiFormId) =>
        RowOf(uiFormId) is { } row && ui.IsLoading(AssetUtility.GetUIFormAsset(row.AssetName));

    private static DRUIForm? RowOf(UIFormId uiFormId) => Host.Current.DataTables.GetDataRow<DRUIForm>((int)uiFormId);
}
