using Quarn.Metrics.QTrack;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.QTrack;

namespace Quarn.Tests.Metrics;

/// <summary>The tracking service knows its schemas by these names and orders.</summary>
public sealed class QTrackRecordTests
{
    public static TheoryData<QTrackEvent, string, string> Records => new()
    {
        {
            new QTrackLocalNotificationAction { Sender = new Pid(5), SourceChannel = "pn", Status = "clicked", ClientDeviceTs = 1 },
            "message.messaging_notification_local",
            """{"fromPlayerId":"5","channel":"pn","overrideKingdom":"local","status":"clicked","clientDeviceTs":1}"""
        },
        {
            new QTrackScheduledNotificationAction { Sender = new Pid(5), TemplateId = "7", ClientDeviceTs = 1 },
            "message.messaging_notification_scheduled",
            """{"fromPlayerId":"5","channel":null,"overrideFamily":"7:","overrideClass":":","overrideGenus":null,"overrideKingdom":"scheduled","status":null,"clientDeviceTs":1}"""
        },
        {
            new QTrackPlayerGraphAction { Sender = new Pid(5), Recipients = [new Pid(6), new Pid(7)], Action = "created", ClientDeviceTs = 1 },
            "message.friend_list",
            """{"fromPlayerId":"5","targetPlayerIds":["6","7"],"overrideFamily":"created","channel":"game_client","clientDeviceTs":1}"""
        },
        {
            new QTrackGuildCreateEvent { Id = 42, Role = "LEADER", Rank = 1, Environment = "production", InviteStatus = "open", ClientDeviceTs = 1 },
            "count.guilds_guild_create",
            """{"counter":"game_client","value":42,"kingdom":"create_guild","phylum":"LEADER:1","attribute":"production","genus":"open","clientDeviceTs":1}"""
        },
        {
            new QTrackGuildPlayerSystemBanEvent { Id = 42, Role = "MEMBER", Rank = 3, Action = "System_Ban", ClientDeviceTs = 1 },
            "count.guilds_player_system_ban",
            """{"counter":"game_client","value":42,"kingdom":"System_Ban","phylum":"SYSTEM:3","attribute":null,"clientDeviceTs":1}"""
        },
    };

    [Theory]
    [MemberData(nameof(Records))]
    public void RecordsKeepTheirSchemas(QTrackEvent record, string schema, string data)
    {
        var tracked = record.ToTrackEvent()!;
        Assert.Equal((schema, data), (tracked.EventName, $"{{{tracked.SerializeData()}}}"));
    }
}
