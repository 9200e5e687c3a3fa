namespace TransactionSystem;

public static class BrindlePatcherSetup
{
    /// <summary>The one chain for saved games and queued transactions alike.</summary>
    public static IPatcher Create(IProtoDatabase? protodb) => new CompositePatcher([new PatcherCityIdentifier(), new PatcherBuildingMigration(), new PatcherPopulationTitles(), new PatcherDailyTasks()]);
}
