using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Quarn.Core.ProtoBuf;

/// <summary>Shows a message with its numbered members; those that are absent are left out.</summary>
internal sealed class MessageText(bool compact)
{
    private readonly StringBuilder text = new();
    private int depth;

    public static string Of(object? value, bool compact)
    {
        var message = new MessageText(compact);
        message.Append(value);
        return message.text.ToString();
    }

    private void Append(object? value)
    {
        switch (value)
        {
            case null:
                text.Append("null");
                break;
            case string:
                text.Append('"').Append(value).Append('"');
                break;
            case byte[] bytes:
                text.Append(Convert.ToHexString(bytes));
                break;
            case IDictionary map:
                AppendGroup('[', ']', map.Keys.Cast<object>().Select(key => (Convert.ToString(key, CultureInfo.InvariantCulture), map[key])));
                break;
            case IEnumerable items:
                AppendGroup('[', ']', items.Cast<object?>().Select(item => ((string?)null, item)));
                break;
            default:
                if (value.GetType().IsDefined(typeof(ProtoContractAttribute)))
                    AppendMessage(value);
                else
                    text.Append(CultureInfo.InvariantCulture, $"{value}");
                break;
        }
    }

    private void AppendMessage(object message)
    {
        text.Append(message.GetType().Name).Append(' ');
        AppendGroup('{', '}',
            from member in message.GetType().GetMembers(BindingFlags.Public | BindingFlags.Instance)
            where member.IsDefined(typeof(ProtoMemberAttribute))
            let value = member is PropertyInfo property ? property.GetValue(message) : ((FieldInfo)member).GetValue(message)
            where value is not null
            select (member.Name, value));
    }

    private void AppendGroup(char open, char close, IEnumerable<(string? Name, object? Value)> parts)
    {
        text.Append(open);
        depth++;
        var separator = "";
        foreach (var (name, value) in parts)
        {
            text.Append(separator);
            separator = ",";
            BreakLine();
            if (name is not null)
                text.Append(name).Append(" = ");
            Append(value);
        }

        depth--;
        if (separator.Length > 0)
            BreakLine();
        text.Append(close);
    }

    private void BreakLine()
    {
        if (compact)
            text.Append(' ');
        else
            text.Append('\n').Append(' ', 2 * depth);
    }
}
