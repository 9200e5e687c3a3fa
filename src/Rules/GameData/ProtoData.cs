using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A record of game data. Stored files and experiment overrides know each kind of record by its number here.</summary>
[ProtoContract]
[ProtoInclude(300, typeof(ProtoSetting))]
[ProtoInclude(310, typeof(ProtoPrefab))]
[ProtoInclude(312, typeof(ProtoSound))]
[ProtoInclude(315, typeof(ProtoOxaExperiment))]
[ProtoInclude(318, typeof(ProtoDataOverride))]
[ProtoInclude(324, typeof(ProtoActionSequenceMacro))]
[ProtoInclude(325, typeof(ProtoFTUE))]
[ProtoInclude(350, typeof(ProtoImpactText))]
[ProtoInclude(361, typeof(ProtoInventoryItem))]
[ProtoInclude(390, typeof(ProtoCity))]
[ProtoInclude(393, typeof(ProtoNamedCoordinate))]
[ProtoInclude(395, typeof(ProtoPopulationMilestones))]
[ProtoInclude(400, typeof(ProtoBuilding))]
[ProtoInclude(410, typeof(ProtoQuest))]
[ProtoInclude(415, typeof(ProtoCityItem))]
[ProtoInclude(416, typeof(ProtoCityLootTable))]
[ProtoInclude(420, typeof(ProtoCritter))]
[ProtoInclude(425, typeof(ProtoParticles))]
[ProtoInclude(426, typeof(ProtoCar))]
[ProtoInclude(427, typeof(ProtoMinigame))]
[ProtoInclude(445, typeof(ProtoProjectSchedule))]
[ProtoInclude(446, typeof(ProtoProject))]
[ProtoInclude(450, typeof(ProtoAdvisor))]
[ProtoInclude(452, typeof(ProtoCitizen))]
[ProtoInclude(454, typeof(ProtoCitizenAction))]
[ProtoInclude(455, typeof(ProtoScriptedHeroActions))]
[ProtoInclude(460, typeof(ProtoColorPalette))]
[ProtoInclude(462, typeof(ProtoDevicePerformance))]
[ProtoInclude(480, typeof(ProtoPushNotification))]
[ProtoInclude(481, typeof(ProtoLoadingScreenTip))]
[ProtoInclude(483, typeof(ProtoBattlePassTask))]
[ProtoInclude(500, typeof(ProtoStoreEntry))]
[ProtoInclude(501, typeof(ProtoLootPack))]
[ProtoInclude(502, typeof(ProtoLootPackCategory))]
[ProtoInclude(535, typeof(ProtoPlayerStat))]
[ProtoInclude(540, typeof(ProtoCooldown))]
[ProtoInclude(541, typeof(ProtoCyclicFixupExample))]
[ProtoInclude(542, typeof(ProtoGrant))]
[ProtoInclude(543, typeof(ProtoLootTable))]
[ProtoInclude(544, typeof(ProtoSubdivision))]
[ProtoInclude(546, typeof(ProtoCurrency))]
[ProtoInclude(547, typeof(ProtoRarity))]
[ProtoInclude(548, typeof(ProtoNpcCity))]
[ProtoInclude(549, typeof(ProtoMapMusic))]
[ProtoInclude(550, typeof(ProtoBattlePassSeason))]
[ProtoInclude(551, typeof(ProtoBattlePassTier))]
[ProtoInclude(552, typeof(ProtoCityScoreThreshold))]
public partial class ProtoData
{
    /// <summary>The record's key in its database, which sets it when the record is loaded.</summary>
    [ProtoCloned] public string id = null!;

    /// <summary>Names the set of overrides that a copy was made for; null on the records of a database.</summary>
    public string? CloneId { get; set; }

    /// <summary>Resolves what the record says of others, after a load and after overrides.</summary>
    public virtual void PostLoadFixup(IProtoDatabaseFixupMapper mapper) { }

    public override string ToString() => $"[{GetType().Name} : \"{id}\" ({CloneId ?? "not cloned"})]";
}
