/*
 * Describes a push notification by its type, its template for each environment and the values that
 * go with click tracking.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoPushNotification : ProtoData
{
    [ProtoMember(2)] public PushNotificationType pushNotificationType;
    /// <summary>
    /// Development and production have template ids of their own, so a change to one leaves the
    /// other as it was.
    /// </summary>
    [ProtoMember(3)] public int developmentTemplateID;
    [ProtoMember(5)] public int productionTemplateID;
    [ProtoMember(6)] public string? settingId;
    [ProtoMember(7)] public string? trackingData;
    [ProtoMember(8)] public string? ClickTrackLaunchReason { get; set; }
    [ProtoMember(9)] public string? ClickTrackChannel { get; set; }
    [ProtoMember(10)] public string? ClickTrackCategory { get; set; }
    [ProtoMember(11)] public string? ClickTrackSubCategory { get; set; }
}
