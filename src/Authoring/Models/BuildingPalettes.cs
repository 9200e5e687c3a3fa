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
        new("palette_home_basic_blue_light", ZoneType.HOME, 0, 0xFFF4E0, 0xCFE8EF, 0x478BA2, White, 0xE2604A, 0xF7C948, Stone),
        new("palette_home_basic_orange", ZoneType.HOME, 0, 0xFDE7B0, 0xFFF4E0, 0xD6994C, White, 0x4E9A4A, 0xB5485D, Stone),
        new("palette_home_basic_wine", ZoneType.HOME, 0, 0xF9CDB8, 0xFFF4E0, 0xA84A5A, White, 0x3F8FA8, 0xF7C948, Stone),
        new("palette_home_basic_clay", ZoneType.HOME, 0, 0xFFF8EC, 0xEAD6C0, 0xBC7558, White, 0x5F8F6A, 0xF7C948, Stone),
        new("palette_home_basic_walnut", ZoneType.HOME, 0, 0xFFF4E0, 0xF3DDBB, 0x9A6248, White, 0x3F8FA8, 0xF7C948, Stone),

        new("palette_home_mediterranean_aegean", ZoneType.HOME, 1, 0xFFFDF6, 0xF3E9D6, 0xD9744F, White, 0x3B7FC4, 0xF7C948, 0xE4DAC6),
        new("palette_home_mediterranean_lemon", ZoneType.HOME, 1, 0xFFF1C9, 0xFFFDF6, 0xCF6B45, White, 0x3F9A8C, 0xE2604A, 0xE4DAC6),
        new("palette_home_mediterranean_rose", ZoneType.HOME, 1, 0xFADBCB, 0xFFFDF6, 0xC95F48, White, 0x5C8FB8, 0xF7C948, 0xE4DAC6),
        new("palette_home_mediterranean_sun", ZoneType.HOME, 1, 0xFFFDF6, 0xFFDFA6, 0xDE8449, White, 0x6F9A4A, 0xB5485D, 0xE4DAC6),

        new("palette_home_modern_oak", ZoneType.HOME, 2, 0xFAFAF7, 0xC58B58, 0x8A949E, White, 0xF08A4B, 0xF7C948, 0x8D97A1),
        new("palette_home_modern_mint", ZoneType.HOME, 2, 0xF4F7F2, 0xA9D3C6, 0x7E8F94, White, 0x35A79C, 0xF08A4B, 0x8798A0),
        new("palette_home_modern_night", ZoneType.HOME, 2, 0xFAFAF7, 0x4C5664, 0x66717E, White, 0xF7C948, 0x35A79C, 0x6C7682),
        new("palette_home_modern_blush", ZoneType.HOME, 2, 0xFFF8F2, 0xEFB7A4, 0x8E8A90, White, 0xE2604A, 0x3F8FA8, 0x9A949A),

        new("palette_home_timber_fir", ZoneType.HOME, 3, 0xA86F45, 0xD9AE78, 0x4F7F5C, 0xFFF4E0, 0xE2604A, 0xF7C948, Stone),
        new("palette_home_timber_barn", ZoneType.HOME, 3, 0x8E5A3C, 0xE6C79A, 0xB84C3E, 0xFFF4E0, 0x3F8FA8, 0xF7C948, Stone),
        new("palette_home_timber_lake", ZoneType.HOME, 3, 0x9A6A48, 0xD8B78C, 0x4A6F94, 0xFFF4E0, 0xF7C948, 0xE2604A, Stone),

        new("palette_shop_sunny", ZoneType.SHOP, 0, 0xFFF4E0, 0xFFD9A0, 0xECEAE2, White, 0xD4604C, 0xF7C948, Stone),
        new("palette_shop_sea", ZoneType.SHOP, 0, 0xE3F1F2, 0xFFF4E0, 0xECEAE2, White, 0x3F92A4, 0xF08A4B, Stone),
        new("palette_shop_berry", ZoneType.SHOP, 0, 0xFCE3DC, 0xE8D5F0, 0xECEAE2, White, 0xB04C60, 0x3F8FA8, Stone),
        new("palette_shop_leaf", ZoneType.SHOP, 0, 0xFBF3D4, 0xDDECC8, 0xECEAE2, White, 0x64985A, 0xE2604A, Stone),
        new("palette_shop_plum", ZoneType.SHOP, 0, 0xEFE3F5, 0xFFF4E0, 0xECEAE2, White, 0x7C679C, 0xF08A4B, Stone),

        new("palette_shop_food_cherry", ZoneType.SHOP, 1, 0xFFF1DC, 0xF9C9C0, 0xF3EFE6, White, 0xE2604A, 0x3F8FA8, 0xD9C7AE),
        new("palette_shop_food_mint", ZoneType.SHOP, 1, 0xE2F3E6, 0xFFF1DC, 0xF3EFE6, White, 0x35A79C, 0xEE8FA6, 0xD9C7AE),
        new("palette_shop_food_honey", ZoneType.SHOP, 1, 0xFFE7B3, 0xFFF6E6, 0xF3EFE6, White, 0xE08A3C, 0x8A5A3C, 0xD9C7AE),

        new("palette_shop_music_pop", ZoneType.SHOP, 2, 0xF3E3F4, 0xFFF4E0, 0xECEAE2, White, 0xE0559A, 0x4FB6D9, 0xBDB3C6),
        new("palette_shop_music_jazz", ZoneType.SHOP, 2, 0xFFF0D2, 0xE9C7A0, 0xECEAE2, White, 0x7A5AA6, 0xF7B63C, 0xC2B6A6),
        new("palette_shop_music_rock", ZoneType.SHOP, 2, 0xE2E8F0, 0xFFF4E0, 0xECEAE2, White, 0xD94A4A, 0x3F8FC0, 0xAEB4BE),

        new("palette_shop_outdoors_lake", ZoneType.SHOP, 3, 0xF2E2C4, 0xDCCBA8, 0xECEAE2, White, 0x2F9A8C, 0xF08A4B, Stone),
        new("palette_shop_outdoors_trail", ZoneType.SHOP, 3, 0xE5CFA6, 0xF6EAD0, 0xECEAE2, White, 0xE2683C, 0x3F8FC0, Stone),
        new("palette_shop_outdoors_sky", ZoneType.SHOP, 3, 0xEAF3F5, 0xD5E4E8, 0xECEAE2, White, 0x3F7FC0, 0xF7C948, Stone),

        // The second wall of an office is its glass.
        new("palette_office_sky", ZoneType.OFFICE, 0, 0xEAF0F4, 0x5D9CC4, 0xB6C2CB, White, 0xF08A4B, 0xF7C948, 0x9AA9B5),
        new("palette_office_sea", ZoneType.OFFICE, 0, 0xEEF3F0, 0x4FA3A5, 0xB3C4C2, White, 0xE2604A, 0xF7C948, 0x94AAA9),
        new("palette_office_dusk", ZoneType.OFFICE, 0, 0xF1EEF5, 0x6F86C4, 0xB9BCCB, White, 0xF7B63C, 0xE2604A, 0x9BA0B4),
        new("palette_office_slate", ZoneType.OFFICE, 0, 0xDDE3E8, 0x4C6F8C, 0xA5B0BA, White, 0x5CA83F, 0xF7C948, 0x8793A0),

        new("palette_office_classic_copper", ZoneType.OFFICE, 1, 0xE9D3B4, 0xF4E7D0, 0x5FA690, 0xFFF8EA, 0x8E4A3C, 0xF7B63C, 0xB9A88F),
        new("palette_office_classic_brick", ZoneType.OFFICE, 1, 0xC27A60, 0xE0B89A, 0x5E7F86, 0xFFF4E0, 0x3E5F7A, 0xF7B63C, 0xA89684),
        new("palette_office_classic_stone", ZoneType.OFFICE, 1, 0xDAD5C8, 0xEFEBDF, 0x6C8FA0, 0xFFFDF4, 0xB5485D, 0xF7B63C, 0xAEA899),

        new("palette_office_lab_lime", ZoneType.OFFICE, 2, 0xF7FAFA, 0xDCE8EC, 0xC5D2D8, White, 0x7CC243, 0x3F9FD0, 0xB7C4CC),
        new("palette_office_lab_orange", ZoneType.OFFICE, 2, 0xF9F8F5, 0xE6E4DE, 0xCCCFD0, White, 0xF5853F, 0x3F9FD0, 0xBCC1C4),
        new("palette_office_lab_aqua", ZoneType.OFFICE, 2, 0xF5FAFC, 0xD6E6F0, 0xC0D0DA, White, 0x2FB3C9, 0xF5853F, 0xB2C2CE),

        new("palette_factory_brick", ZoneType.FACTORY, 0, 0xC27158, 0xD9A07E, 0x5E6B78, 0xF2E6D2, 0xF7B63C, 0x3F8FA8, 0x9A8F86),
        new("palette_factory_clay", ZoneType.FACTORY, 0, 0xB5654E, 0xCFB08E, 0x7A8794, 0xF2E6D2, 0x35A79C, 0xF08A4B, 0x93877E),
        new("palette_factory_ochre", ZoneType.FACTORY, 0, 0xD69A5B, 0xB5705A, 0x66727E, 0xF7ECD8, 0xB5485D, 0x3F8FA8, 0xA09384),

        new("palette_factory_food_barn", ZoneType.FACTORY, 1, 0xC8503E, 0xF1E3C6, 0x7C8791, 0xFFF8EA, 0xA63C30, 0x3F8FA8, Stone),
        new("palette_factory_food_field", ZoneType.FACTORY, 1, 0xEBCB8A, 0xF6EAD0, 0x5E8F5A, 0xFFF8EA, 0x4E9A4A, 0xE2604A, Stone),
        new("palette_factory_food_sky", ZoneType.FACTORY, 1, 0x6FA3BE, 0xF1E8D8, 0x66707C, 0xFFF8EA, 0x3E6F94, 0xF7B63C, Stone),

        new("palette_factory_rocket_orange", ZoneType.FACTORY, 2, 0xE9ECEE, 0xCFD6DB, 0x98A4AE, White, 0xF0763A, 0x3F8FC0, 0x7E8A95),
        new("palette_factory_rocket_blue", ZoneType.FACTORY, 2, 0xECEBE6, 0xD5D8DA, 0x8E9AA6, White, 0x3F7FC0, 0xF7B63C, 0x7E8A95),
        new("palette_factory_rocket_red", ZoneType.FACTORY, 2, 0xEDEFF0, 0xD2D8DE, 0xA2ABB3, White, 0xD94A4A, 0x35A79C, 0x808A94),
    ];

    public static IEnumerable<BuildingPalette> For(BuildingFamily family) => All.Where(p => p.Zone == family.Zone && p.SubType == family.SubType);
}
