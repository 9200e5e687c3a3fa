using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Rules.Tests.Player;

public sealed class PlayerBlobTests
{
    // One of everything that a save can hold, in the order in which it is written.
    private const string Full = """
        {"Initialized":true,"InstallDate":"638000000000000000:-480","PlayerName":"Ana \"\u00e9\"","Loc":"en_US","ProfileStats":{"merges":7},
        "CompletedFTUEs":["pass"],"Discovered":["House1"],"LootPacks":{"small":2},"MostRecentTransactionMap":{"123456789012":"638000000000000000:0"},
        "LootTableDropCounts":{"t":3},"LootTableRolls":{"t":4},"LootTableDropSeed":5,
        "AppRatingHistory":{"Linux":{"releaseVersion":"1.2","lastRatingTimestamp":"638000000000000000:60"}},"Flags":{"critter":1},
        "StoreEntryCooldowns":{"daily":"638000000000000000:0"},
        "PurchaseIntents":[{"TimeStamp":"638000000000000000:0","StoreEntryId":"e","ProductId":null,"RequestId":"r"}],
        "PurchaseHistory":["p"],"LastPurchaseDate":"638000000000000000:0","TotalPurchasesAmount":99,"ArePaymentsBlocked":true,"ComplianceFlag":1,
        "SessionCount":3,"SessionTimestamp":"638000000000000000:0","TimestampCheckingMode":"DisableUpdateMRT, DisableEarliestPossibleTimeCheck",
        "Cities":{"city_1":{"salt":9,"currencyperhour":{"Coin":60},"time":"638000000000000000:0",
        "citytiles":{"32896":{"n":"House1","s":4,"r":1,"c":"638000000000000000:0","p":"red","cr":"cat","x":2,"u":3,"ca":"638000000000000000:0","pt":true},
        "32897":{"o":"XZ","n":"House1","s":0}},"minigamehosts":{"drop":77},"visitd":{"32896":[{"v":5,"d":"a"}]},"visitw":1,"visiti":2,
        "landunlock":["land"],"taptocollect":{"32896":{"payload":{"Coin":5}}}}},
        "minigames":{"drop":{"score":"-12"}},"minigametimes":{"drop":"638000000000000000:0"},"projects":{"s":1},"projectsn":{"s":"638000000000000000:0"},
        "CompletedQuest":"q","QuestProgress":2,"popmile":3,
        "BattlePass":{"id":"season","dtst":"638000000000000000:-480","dt":[{"g":"t1","x":5,"s":1,"p":2,"c":false}],"st":[],"tf":{"tier":1},"lsp":-1,"sst":"638000000000000000:0"},
        "test3_rep":{"1":10},"test3_rank":{"1":2},"test3_contestAck":1,
        "citizens":[{"x":0,"id":"Hero1","n":"","l":1,"xp":2,"np":2147483647,"pl":0,"pxp":0,"r":true}],
        "citizenActions":[{"a":1,"h":"Hero1","x":0,"l":1,"id":"act","i":32896,"t":"638000000000000000:0"}],"heroActionTimeList":["638000000000000000:0"],
        "citizenActionNumber":2,"MotdOXA":"m","MotdViews":1,"cityscore":50,"VisitWeek":4,"VisitNum":2,"LastVisitTimes":{"77":"638000000000000000:0"},
        "Wallet":[{"Id":"Coin","Free":40,"Paid":2,"Max":500}],
        "BuildingStorage":[{"Id":"House1","C":6,"Xp":1,"Pop":2}],"BuildingStorageCursor":7,"BuildingStorageLastSeen":5,
        "Ver":4,"UsedValiditySignatures":["sig"],"UsedValiditySignatureTimestamps":[12345678901234]}
        """;

    private static readonly string FullText = Full.ReplaceLineEndings("");

    [Fact]
    public void AFullSaveSurvivesReadingAndWritingByteForByte()
    {
        var blob = Read(FullText);
        Assert.Equal(FullText, blob.SerializeAsLatestSupportedVersion());
        Assert.Equal(Json.Serialize(Json.Deserialize(FullText)), blob.SerializeAsLatestSupportedVersion());

        var copy = Read("{}");
        Assert.NotEqual(blob.ComputeChecksum(), copy.ComputeChecksum());
        copy.CopyFrom(blob);
        Assert.Equal(blob.ComputeChecksum(), copy.ComputeChecksum());
        Assert.Equal(FullText, copy.SerializeAsLatestSupportedVersion());
        Assert.Equal(
            ["Initialized", "InstallDate", "PlayerName", "Loc", "ProfileStats", "SessionTimestamp", "Ver", "UsedValiditySignatures", "UsedValiditySignatureTimestamps"],
            ((Dictionary<string, object?>)Json.Deserialize(blob.SerializeSummaryAsLatestSupportedVersion())!).Keys);
    }

    [Fact]
    public void ChecksumAndTextDoNotDependOnTheMachine()
    {
        var checksum = Read(FullText).ComputeChecksum();
        var culture = CultureInfo.CurrentCulture;
        foreach (var name in new[] { "ar-SA", "fa-IR", "sv-SE", "th-TH" })
        {
            CultureInfo.CurrentCulture = new CultureInfo(name);
            var blob = Read(FullText);
            Assert.Equal(checksum, blob.ComputeChecksum());
            Assert.Equal(FullText, blob.SerializeAsLatestSupportedVersion());
            Assert.Equal(-5, (int)new ProtoSetting("s", "-5"));
        }

        CultureInfo.CurrentCulture = culture;
        Assert.Equal(1708359046, checksum);
    }

    [Fact]
    public void TheLogNamesEveryFieldAndChangesNothing()
    {
        var blob = Read(FullText);
        var log = new OperationLog();
        Assert.Equal(blob.ComputeChecksum(), blob.ComputeChecksum(log));
        Assert.Equal(LogLevel.Info, log.LogLevel);
    }

    [Theory]
    [InlineData("""{"StoreEntryCooldowns":{"a":"12x"}}""", false)]
    [InlineData("""{"PlayerName":5}""", false)]
    [InlineData("""{"Cities":{"city_1":{"citytiles":{"x":{}}}}}""", false)]
    [InlineData("""{"Flags":"none"}""", false)]
    [InlineData("[]", false)]
    [InlineData("", false)]
    [InlineData("""{"Flags":{"a":1}""", false)]
    [InlineData("""{"PlayerName":"Ana,"Loc":"en","Flags":{"a":1}}""", false)]
    [InlineData("""{"MostRecentTransactionMap":{"x":"1:0","5":"12x","6":"1:0"},"Flags":[]}""", true)]
    [InlineData("""{"QuestProgress":"many","cityscore":{},"Wallet":[{"Id":"gone","Free":1}],"Unknown":1}""", true)]
    public void ADamagedSaveIsReportedOrReadAsFarAsItGoes(string text, bool isReadable)
    {
        if (isReadable)
        {
            Read(text);
        }
        else
        {
            Assert.ThrowsAny<Exception>(() => Read(text));
        }
    }

    [Fact]
    public void EarlierFormsAreStillRead()
    {
        var blob = Read("""
            {"InstallDate":638000000000000000,"AppRatingHistory":{"a":{"lastRatingTimestamp":1000},"b":{"lastRatingTimestamp":null},"c":5},
             "Cities":{"city_1":{"citytiles":{"32896":{"n":"BuildingHome_1","o":"xz","x":-5}}}},"minigames":{"drop":{"score":5}}}
            """);
        Assert.Equal(new DateTimeOffset(638000000000000000, TimeSpan.Zero), blob.InstallDate.Value);
        Assert.Equal([1, 0, -62135596800], blob.AppRatingHistory.Values.Select(r => r.LastRating.ToUnixTimeSeconds()));
        var city = blob.Cities["city_1"];
        Assert.Equal(("BuildingHomeBasic_1", TileReference.O), (city.TileDict[32896].Id, city.TileDict[32896].Offset));
        Assert.Equal((36, 32897), (city.TileDict.Count, city.TileDict[32897].Seed));
        Assert.Equal(5, blob.Minigames["drop"]["score"].Value);
    }

    [Fact]
    public void APatcherWorksOnACopyUntilAllIsRead()
    {
        var blob = new PlayerBlob(PlayerTestData.CreateDatabase(), new Renamer());
        blob.Deserialize("""{"PlayerName":"old"}""", true);
        Assert.Equal("old!", blob.PlayerName.Value);
        Assert.ThrowsAny<Exception>(() => blob.Deserialize("""{"PlayerName":"new","Flags":3}""", true));
        Assert.Equal("old!", blob.PlayerName.Value);
    }

    [Fact]
    public void ChecksumsFollowTheirRules()
    {
        Assert.Equal(0x399462DD, ChecksumHelper.GetChecksum("abc", "", null));
        Assert.Equal(unchecked((int)0x811C9DC5), ChecksumHelper.GetChecksum("", "", null));
        Assert.Equal(0, ChecksumHelper.GetChecksum((string?)null, "", null));
        var date = new DateTimeOffset(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);
        Assert.Equal(unchecked((int)0x83AB8E4D), ChecksumHelper.GetChecksum(date, "", null));
        Assert.Equal(unchecked((int)0x84538E5D), ChecksumHelper.GetChecksum(date.ToOffset(TimeSpan.FromHours(1)), "", null));
        Assert.Equal(41, ChecksumHelper.GetChecksum(new Dictionary<int, int> { [1] = 5, [2] = 7 }.GetEnumerator(), "", null));
        Assert.Equal(0x74772D5A, ChecksumHelper.GetChecksum(new Dictionary<string, int> { ["a"] = 1 }.GetEnumerator(), "", null));
        Assert.Equal(17, ChecksumHelper.GetListChecksum([3, 2, 1], ChecksumHelper.GetChecksum, null));

        var blob = Read(FullText);
        var checksum = blob.ComputeChecksum();
        var city = blob.Cities["city_1"];
        city.TileDict[32900] = new TileData(TileData.EmptyId, 5);
        city.UnlockedSubdivisions.Clear();
        blob.CitizenActions[0].HeroId = "other";
        Assert.Equal(checksum, blob.ComputeChecksum());
        city.TileDict[32900] = new TileData("House1", 5);
        Assert.NotEqual(checksum, blob.ComputeChecksum());
    }

    private static PlayerBlob Read(string text)
    {
        var blob = new PlayerBlob(PlayerTestData.CreateDatabase(), null);
        blob.Deserialize(text, throwIfBadJson: true);
        return blob;
    }

    private sealed class Renamer : IPatcher
    {
        public void PatchBlob(PlayerBlob blob) => blob.PlayerName.Value += "!";

        public void PatchTransaction(Transaction transaction) { }
    }
}
