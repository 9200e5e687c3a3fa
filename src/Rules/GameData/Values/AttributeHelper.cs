using System.Reflection;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class AttributeHelper
{
    /// <summary>The member's own attribute of that type; inherited ones don't count.</summary>
    public static T? GetCustomAttribute<T>(MemberInfo? member)
        where T : Attribute
    {
        if (member is null)
        {
            Log<MemberInfo>.Error("WTF?  You're passing in a null MemberInfo?");
            return null;
        }

        return member.GetCustomAttributes<T>(inherit: false).FirstOrDefault();
    }
}
