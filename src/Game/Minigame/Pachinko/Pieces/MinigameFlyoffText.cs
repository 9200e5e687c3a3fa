namespace Spirefold;

/// <summary>What a peg has paid, rising from it.</summary>
public sealed class MinigameFlyoffText : Flyoff
{
    private string id = "";

    public string GetSprite => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(id)?.Icon ?? "";

    public int GetAmount { get; private set; }

    public void Initialize(string id, int amount)
    {
        (this.id, GetAmount) = (id, amount);
        Begin("");
    }
}
