namespace TransactionSystem;

/// <summary>City ids were once bare numbers; now they are those of the game data.</summary>
public sealed class PatcherCityIdentifier : IPatcher
{
    private const string Prefix = "city_";

    public void PatchBlob(PlayerBlob blob)
    {
        foreach (var id in blob.Cities.Keys.Where(static id => !id.StartsWith(Prefix, StringComparison.Ordinal)).ToArray())
        {
            blob.Cities[Prefix + id] = blob.Cities[id];
            blob.Cities.Remove(id);
        }
    }

    public void PatchTransaction(Transaction transaction)
    {
        // Without a city the transaction fails when it runs. That must not keep the others from loading.
        if (transaction is ICityTransaction { CityId: { } id } city && !id.StartsWith(Prefix, StringComparison.Ordinal))
        {
            city.CityId = Prefix + id;
        }
    }
}
