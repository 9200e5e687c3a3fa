namespace Spirefold;

// How authoring tools fill the members of a record from spreadsheets. The game itself never looks at these.

public sealed class SpreadsheetColumnNames(params string[] names) : Attribute
{
    public SpreadsheetColumnNames(string name, int offset)
        : this(name) => Offset = offset;

    public string[] Names { get; } = names;

    public int Offset { get; }
}

public sealed class SpreadsheetColumnIndex(int index) : Attribute
{
    public int index { get; } = index;
}

public sealed class SpreadsheetIgnore : Attribute;

/// <summary>The text is read without the white space around it.</summary>
public sealed class SpreadsheetStrip : Attribute;

/// <summary>The list is read from another sheet.</summary>
public sealed class SpreadsheetSubtable(string sheetName) : Attribute
{
    public string SheetName { get; } = sheetName;
}

public sealed class SpreadsheetReference(string columnName, string? tableName, string sheetName) : Attribute
{
    public string SheetName { get; } = sheetName;

    public string TableName { get; } = string.IsNullOrEmpty(tableName) ? "Sheet1" : tableName;

    public string ColumnName { get; } = columnName;

    public string GetFormattedReference() => $"{SheetName}:{TableName}:{ColumnName}";
}

/// <summary>A function that the importer calls once the record is read.</summary>
public sealed class SpreadsheetOnDeserialized(string className, string functionName) : Attribute
{
    public string ClassName { get; } = className;

    public string FunctionName { get; } = functionName;
}
