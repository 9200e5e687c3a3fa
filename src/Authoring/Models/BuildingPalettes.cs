using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>The colours that a city deals out among its buildings.</summary>
internal static class BuildingPalettes
{
    private const uint White = 0xFFFFFF;
    private const uint Stone = 0xC9C3B6;

    public static IReadOnlyList<BuildingPalette> All { get; } =
    [
        // Warm roofs make a town; the cool ones among them are few, and lead the eye.
        new("palette_home_basic_violet", ZoneType.HOME, 0, 0xEFE4F0, 0xFFF4E0, 0x7F6E9C, White, 0xF08A4B, 0x3F8FA8, Stone),
        new("palette_home_basic_red", ZoneType.HOME, 0, 0xFFF4E0, 0xFFD9A0, 0xCC5945, White, 0x3F8FA8, 0xF7C948, Stone),
        new("palette_home_basic_slate", ZoneType.HOME, 0, 0xE3EAEA, 0xFFF4E0, 0x6C7A89, White, 0xB5485D, 0xF08A4B, 0xB9B7B0),
        new("palette_home_basic_blue_light", ZoneType.HOME, 0, 0xFFF4E0, 0xDCE7E4, 0x478BA2, White, 0xE2604A, 0xF7C948, Stone),
        new("palette_home_basic_orange", ZoneType.HOME, 0, 0xFDE7B0, 0xFFF4E0, 0xD6994C, White, 0x4E9A4A, 0xB5485D, Stone),
        new("palette_home_basic_wine", ZoneType.HOME, 0, 0xF9CDB8, 0xFFF4E0, 0xA84A5A, White, 0x3F8FA8, 0xF7C948, Stone),
        new("palette_home_basic_clay", ZoneType.HOME, 0, 0xFFF8EC, 0xEAD6C0, 0xBC7558, White, 0x5F8F6A, 0xF7C948, Stone),
        new("palette_home_basic_walnut", ZoneType.HOME, 0, 0xFFF4E0, 0xF3DDBB, 0x9A6248, White, 0x3F8FA8, 0xF7C948, Stone),

        new("palette_home_mediterranean_aegean", ZoneType.HOME, 1, 0xFFFDF6, 0xF3E9D6, 0xD9744F, White, 0x3B7FC4, 0xF7C948, 0xE4DAC6),
        new("palette_home_mediterranean_lemon", ZoneType.HOME, 1, 0xFFF6DF, 0xFFFDF6, 0xCF6B45, White, 0x4584C0, 0xF7C948, 0xE4DAC6),
        new("palette_home_mediterranean_rose", ZoneType.HOME, 1, 0xFCEBDF, 0xFFFDF6, 0xC95F48, White, 0x3F78B8, 0xF7C948, 0xE4DAC6),
        new("palette_home_mediterranean_sun", ZoneType.HOME, 1, 0xFFFDF6, 0xFBE9CB, 0xDE8449, White, 0x4A8AC6, 0xF7C948, 0xE4DAC6),

        new("palette_home_modern_oak", ZoneType.HOME, 2, 0xFAFAF7, 0xC58B58, 0x8A949E, White, 0xF08A4B, 0xF7C948, 0x8D97A1),
        new("palette_home_modern_walnut", ZoneType.HOME, 2, 0xF4F7F2, 0xB98E6A, 0x7E8F94, White, 0xE8924B, 0xF7C948, 0x8798A0),
        new("palette_home_modern_cedar", ZoneType.HOME, 2, 0xFAFAF7, 0x9C7457, 0x66717E, White, 0xF2A04B, 0xF08A4B, 0x6C7682),
        new("palette_home_modern_pine", ZoneType.HOME, 2, 0xFFF8F2, 0xD3A27C, 0x8E8A90, White, 0xE2764A, 0x3F8FA8, 0x9A949A),

        new("palette_home_timber_fir", ZoneType.HOME, 3, 0xA86F45, 0xD9AE78, 0x4F7F5C, 0xFFF4E0, 0xE2604A, 0xF7C948, Stone),
        new("palette_home_timber_barn", ZoneType.HOME, 3, 0x8E5A3C, 0xE6C79A, 0xB84C3E, 0xFFF4E0, 0x3F8FA8, 0xF7C948, Stone),
        new("palette_home_timber_lake", ZoneType.HOME, 3, 0x9A6A48, 0xD8B78C, 0x4A6F94, 0xFFF4E0, 0xF7C948, 0xE2604A, Stone),

        // Awnings and small roofs are warm in all of them: shops are known by that.
        new("palette_shop_sunny", ZoneType.SHOP, 0, 0xFFF4E0, 0xFFE3BC, 0xECEAE2, White, 0xD4604C, 0xF2C14E, Stone),
        new("palette_shop_amber", ZoneType.SHOP, 0, 0xFFF1DC, 0xF6E3CC, 0xECEAE2, White, 0xE2994A, 0xB9574A, Stone),
        new("palette_shop_brick", ZoneType.SHOP, 0, 0xFBEADD, 0xF3DDC4, 0xECEAE2, White, 0xB65B48, 0xE2994A, Stone),
        new("palette_shop_peach", ZoneType.SHOP, 0, 0xFFF4E0, 0xFBDCCB, 0xECEAE2, White, 0xE57F58, 0xF2C14E, Stone),
        new("palette_shop_berry", ZoneType.SHOP, 0, 0xFCE9E2, 0xFFF4E0, 0xECEAE2, White, 0xBE5360, 0xE2994A, Stone),

        new("palette_shop_food_cherry", ZoneType.SHOP, 1, 0xFFF1DC, 0xF9C9C0, 0xF3EFE6, White, 0xE2604A, 0x3F8FA8, 0xD9C7AE),
        new("palette_shop_food_peach", ZoneType.SHOP, 1, 0xFFF3E2, 0xFBD9C6, 0xF3EFE6, White, 0xE0787A, 0x3F8FA8, 0xD9C7AE),
        new("palette_shop_food_honey", ZoneType.SHOP, 1, 0xFFEFD2, 0xFFF6E6, 0xF3EFE6, White, 0xE08A3C, 0x3F8FA8, 0xD9C7AE),

        new("palette_shop_music_pop", ZoneType.SHOP, 2, 0xF3E3F4, 0xFFF4E0, 0xECEAE2, White, 0xE0559A, 0x4FB6D9, 0xBDB3C6),
        new("palette_shop_music_plum", ZoneType.SHOP, 2, 0xF8EBE8, 0xF0DCE4, 0xECEAE2, White, 0xA95AA4, 0x4FB6D9, 0xC2B6A6),
        new("palette_shop_music_berry", ZoneType.SHOP, 2, 0xF1E6F0, 0xFFF4E0, 0xECEAE2, White, 0xC94F82, 0x4FB6D9, 0xAEB4BE),

        new("palette_shop_outdoors_lake", ZoneType.SHOP, 3, 0xF2E2C4, 0xDCCBA8, 0xECEAE2, White, 0x2F9A8C, 0xF08A4B, Stone),
        new("palette_shop_outdoors_trail", ZoneType.SHOP, 3, 0xEBD8B4, 0xF6EAD0, 0xECEAE2, White, 0x3C8F7C, 0xF08A4B, Stone),
        new("palette_shop_outdoors_sky", ZoneType.SHOP, 3, 0xF0E6D2, 0xE0D4BC, 0xECEAE2, White, 0x2F8AA0, 0xF08A4B, Stone),

        // The second wall of an office is its glass.
        new("palette_office_sky", ZoneType.OFFICE, 0, 0xEAF0F4, 0x5D9CC4, 0xB6C2CB, White, 0xF08A4B, 0xF7C948, 0x9AA9B5),
        new("palette_office_sea", ZoneType.OFFICE, 0, 0xEEF3F0, 0x4FA3A5, 0xB3C4C2, White, 0xE87B4A, 0xF7C948, 0x94AAA9),
        new("palette_office_dusk", ZoneType.OFFICE, 0, 0xF1EEF5, 0x6F86C4, 0xB9BCCB, White, 0xF2A04B, 0xF7C948, 0x9BA0B4),
        new("palette_office_slate", ZoneType.OFFICE, 0, 0xDDE3E8, 0x4C6F8C, 0xA5B0BA, White, 0xF08A4B, 0xF7C948, 0x8793A0),

        new("palette_office_classic_copper", ZoneType.OFFICE, 1, 0xE9D3B4, 0xF4E7D0, 0x5FA690, 0xFFF8EA, 0x8E4A3C, 0xF7B63C, 0xB9A88F),
        new("palette_office_classic_brick", ZoneType.OFFICE, 1, 0xDDB392, 0xEBD3B8, 0x5E7F86, 0xFFF4E0, 0x8E4A3C, 0xF7B63C, 0xA89684),
        new("palette_office_classic_stone", ZoneType.OFFICE, 1, 0xE2D6C2, 0xEFEBDF, 0x6C8FA0, 0xFFFDF4, 0x9A5646, 0xF7B63C, 0xAEA899),

        new("palette_office_lab_lime", ZoneType.OFFICE, 2, 0xF7FAFA, 0xDCE8EC, 0xC5D2D8, White, 0x7CC243, 0x3F9FD0, 0xB7C4CC),
        new("palette_office_lab_leaf", ZoneType.OFFICE, 2, 0xF9F8F5, 0xE6E4DE, 0xCCCFD0, White, 0x62BA62, 0x3F9FD0, 0xBCC1C4),
        new("palette_office_lab_mint", ZoneType.OFFICE, 2, 0xF5FAFC, 0xD6E6F0, 0xC0D0DA, White, 0x5ABF8E, 0x3F9FD0, 0xB2C2CE),

        new("palette_factory_brick", ZoneType.FACTORY, 0, 0xC27158, 0xD9A07E, 0x5E6B78, 0xF2E6D2, 0xF7B63C, 0x3F8FA8, 0x9A8F86),
        new("palette_factory_clay", ZoneType.FACTORY, 0, 0xB5654E, 0xCFB08E, 0x7A8794, 0xF2E6D2, 0xF2A23C, 0x3F8FA8, 0x93877E),
        new("palette_factory_ochre", ZoneType.FACTORY, 0, 0xCB8160, 0xB5705A, 0x66727E, 0xF7ECD8, 0xE9A83C, 0x3F8FA8, 0xA09384),

        new("palette_factory_food_barn", ZoneType.FACTORY, 1, 0xC0513F, 0xF1E3C6, 0x7C8791, 0xFFF8EA, 0xA63C30, 0x3F8FA8, Stone),
        new("palette_factory_food_farm", ZoneType.FACTORY, 1, 0xC75C45, 0xF1E3C6, 0x6B5F58, 0xFFF8EA, 0xA63C30, 0x3F8FA8, Stone),
        new("palette_factory_food_mill", ZoneType.FACTORY, 1, 0xB84C3C, 0xF1E3C6, 0x93816E, 0xFFF8EA, 0xA63C30, 0x3F8FA8, Stone),

        new("palette_factory_rocket_orange", ZoneType.FACTORY, 2, 0xE9ECEE, 0xCFD6DB, 0x98A4AE, White, 0xF0763A, 0x3F8FC0, 0x7E8A95),
        new("palette_factory_rocket_rust", ZoneType.FACTORY, 2, 0xECEBE6, 0xD5D8DA, 0x8E9AA6, White, 0xE8623C, 0x3F8FC0, 0x7E8A95),
        new("palette_factory_rocket_amber", ZoneType.FACTORY, 2, 0xEDEFF0, 0xD2D8DE, 0xA2ABB3, White, 0xF0903A, 0x3F8FC0, 0x808A94),
    ];

    /// <summary>Whether a model needs one. Window frames don't: they are white in nearly all palettes, and without any.</summary>
    public static bool IsFor(Mesh model) =>
        model.Traits.Any(static t => t.Paint is > 0 and < MeshTraits.OwnColor && t.Paint != Tone.Trim.Slot && t.Paint != Tone.Quiet(Tone.Trim).Slot);

    public static IEnumerable<BuildingPalette> For(BuildingFamily family) => All.Where(p => p.Zone == family.Zone && p.SubType == family.SubType);
}
