namespace Spirefold.Engine;

/// <summary>A class as a bundle names it, matched with the program's own when it is first needed.</summary>
internal sealed class BundleType(string typeName, string[] memberNames)
{
    private readonly AuthoredMember?[] members = new AuthoredMember?[memberNames.Length];

    public AuthoredType Class => field ??=
        AuthoredType.Of(TypeNames.Find(typeName) ?? throw new BundleException($"there is no class {typeName}"));

    public AuthoredMember MemberAt(int index) => members[index] ??=
        Class.Find(memberNames[index]) ?? throw new BundleException($"{typeName} has no authored member {memberNames[index]}");

    /// <summary>Finds out all that it will be asked. What is wrong comes to light when it is needed.</summary>
    public void Prepare()
    {
        try
        {
            Class.Prepare();
            for (var i = 0; i < members.Length; i++)
            {
                _ = MemberAt(i).Kind.NeedsCopy;
            }

            if (typeof(Component).IsAssignableFrom(Class.Type))
            {
                ComponentType.Of(Class.Type);
            }
        }
        catch (Exception exception) when (exception is BundleException or InvalidOperationException)
        {
        }
    }
}
