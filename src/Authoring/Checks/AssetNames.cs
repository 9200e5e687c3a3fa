namespace Spirefold.Authoring;

internal static class AssetNames
{
    public static IReadOnlyList<string> Templates { get; } =
    [
        "DefaultConstruction_1x1_short", "DefaultConstruction_1x1_medium", "DefaultConstruction_1x1_tall", "CritterGuitarPick",
        "BalloonGuitarPick", "BuildingHomeBasic_1",
    ];

    public static IReadOnlyList<string> Sprites { get; } =
    [
        "icon_shop_gold_06", "icon_expansion_ready", "icon_coin_storage", "icon_coin_vault", "icon_task_fox", "icon_task_dove", "icon_task_deer",
        "icn-zone-residential-01", "ui_nocar", "location-pin", "ui_icon_carReceive", "ui_icon_inspectpop_shop", "ui_icon_inspectpop_office",
        "ui_icon_inspectpop_factories", "ui_icon_inspectpop_homes", "ui_icon_inspect_homes", "announcement_dialog_circle", "ep_reward_image",
        "notification_icon", "carreceive", "xpcritter", "coin", "house", "shop", "office", "factory", "home", "althouse", "altshop", "altoffice", "altfactory",
    ];

    /// <summary>What figures and screens are told to do.</summary>
    public static IReadOnlyList<string> Movements { get; } =
    [
        "WANDERING", "WAITING", "RUNNING", "CELEBRATE", "READY", "end_performance",
        "in_from_left", "in_from_right", "in_from_down", "out", "cancel_out",
    ];
}
