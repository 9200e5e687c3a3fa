/*
 * Puts fixed Thai day and month names into a copy of a culture, whose other formatting stays as it
 * was.
 */
using System.Globalization;

namespace Quarn.Content.QLocalization;

/// <summary>The names of days and months that Thai players are used to.</summary>
internal static class ThaiNames
{
    /// <summary>
    /// .NET demands 13 month names; the last is empty in a calendar of twelve months.
    /// </summary>
    private static readonly string[] Months =
    [
        "มกราคม", "กุมภาพันธ์", "มีนาคม", "เมษายน", "พฤษภาคม", "มิถุนายน",
        "กรกฎาคม", "สิงหาคม", "กันยายน", "ตุลาคม", "พฤศจิกายน", "ธันวาคม", "",
    ];

    private static readonly string[] ShortMonths =
        ["ม.ค.", "ก.พ.", "มี.ค.", "เม.ย.", "พ.ค.", "มิ.ย.", "ก.ค.", "ส.ค.", "ก.ย.", "ต.ค.", "พ.ย.", "ธ.ค.", ""];

    public static CultureInfo ApplyTo(CultureInfo culture)
    {
        // A clone is writable even if the given culture is read-only, and leaves that one
        // unchanged.
        var changed = (CultureInfo)culture.Clone();
        var names = changed.DateTimeFormat;
        // Day arrays start with Sunday, as DayOfWeek does.
        names.DayNames = ["อาทิตย์", "จันทร์", "อังคาร", "พุธ", "พฤหัสบดี", "ศุกร์", "เสาร์"];
        names.AbbreviatedDayNames = ["อา.", "จ.", "อ.", "พ.", "พฤ.", "ศ.", "ส."];
        names.ShortestDayNames = ["อา", "จ", "อ", "พ", "พฤ", "ศ", "ส"];
        // Dates that show a day beside the month use the genitive names, so both sets are
        // replaced.
        names.MonthNames = names.MonthGenitiveNames = Months;
        names.AbbreviatedMonthNames = names.AbbreviatedMonthGenitiveNames = ShortMonths;
        return changed;
    }
}
