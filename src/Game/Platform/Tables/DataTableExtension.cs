namespace Lumaret.Platform;

public static class DataTableExtension
{
    private const string DataRowClassPrefixName = "Lumaret.DR";

    /// <summary>
    /// Starts to read a table; an event tells how it went. The name is that of the row class, and after an underscore a
    /// second word where several tables share a class. Any other name loads nothing.
    /// </summary>
    public static void LoadDataTable(this DataTables tables, string dataTableName, string dataTableAssetName, object? userData = null)
    {
        if (RowClassOf(dataTableName) is { } rowClass)
            tables.Load(rowClass, dataTableAssetName, dataTableName.Split('_').ElementAtOrDefault(1) ?? "", userData);
    }

    public static Type? RowClassOf(string dataTableName) =>
        dataTableName.Split('_') is { Length: <= 2 } parts ? Type.GetType(DataRowClassPrefixName + parts[0]) : null;
}
