using System.Collections;
using System.Globalization;
using System.Text;

namespace TransactionSystem;

/// <summary>How logs show transactions and their results: <c>NewCity(CityId: city_1, null)</c>.</summary>
public sealed class TransactionStringBuilder
{
    private const string kAlreadyComplete = "Parameters cannot be added after ToString has been called.";

    private readonly StringBuilder sb = new();
    private bool needComma;
    private bool complete;

    public TransactionStringBuilder(object obj) => sb.Append(obj.GetType().Name).Append('(');

    /// <summary>Values are texts, numbers, enums, dates, records, and lists of them.</summary>
    public TransactionStringBuilder Append<T>(T param, string? name = null)
    {
        if (complete)
        {
            throw new InvalidOperationException(kAlreadyComplete);
        }

        if (needComma)
        {
            sb.Append(", ");
        }

        needComma = true;
        if (name is not null)
        {
            sb.Append(name).Append(": ");
        }

        if (param is IList list)
        {
            AppendList(list);
        }
        else
        {
            sb.Append(param is Enum ? $"{param.GetType().Name}.{param}" : ToText(param));
        }

        return this;
    }

    public override string ToString()
    {
        if (!complete)
        {
            complete = true;
            sb.Append(')');
        }

        return sb.ToString();
    }

    private static string? ToText(object? value) => value switch
    {
        null => "null",
        DateTimeOffset date => date.ToString("O", CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture),
    };

    private void AppendList(IList list)
    {
        sb.Append('[');
        for (var i = 0; i < list.Count; i++)
        {
            sb.Append(i == 0 ? "" : ", ").Append(ToText(list[i]));
        }

        sb.Append(']');
    }
}
