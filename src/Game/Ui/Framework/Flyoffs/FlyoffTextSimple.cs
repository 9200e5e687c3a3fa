namespace Spirefold;

/// <summary>A text with an amount.</summary>
public sealed class FlyoffTextSimple : Flyoff
{
    public int GetAmount { get; private set; }

    public void Initialize(string locKey, int amount)
    {
        GetAmount = amount;
        Begin(locKey);
    }
}
