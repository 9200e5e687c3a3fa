namespace Spirefold;

/// <summary>Whom the player can choose from when friends are invited.</summary>
public sealed class MfsFilterType
{
    private readonly string name;
    private readonly int value;

    private MfsFilterType(int value, string name) => (this.value, this.name) = (value, name);

    public static MfsFilterType APP_USERS { get; } = new(1, "app_users");

    public static MfsFilterType NON_APP_USERS { get; } = new(2, "app_non_users");

    public int GetValue() => value;

    public override string ToString() => name;
}
