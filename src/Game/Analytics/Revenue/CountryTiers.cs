using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Groups countries by what an ad earns there.</summary>
internal static class CountryTiers
{
    public const string Others = "others";

    private static readonly (string Name, string Countries)[] Tiers =
    [
        ("tier1", "US JP"),
        ("tier2", "AU CA GB DE FR CH NO NZ SG LI SE DK FI TO"),
        ("tier3", "AE AT BE BM BR BW CK CR CZ EE ES GI GR HK HU IE IL IS IT KE KR LU MO MT MW MY NG NL PA PG PL PR PT RO RU SA SI SK TD TW ZA ZM"),
        ("tier4", "AD AG AI AL AM AO AR BB BF BG BH BO BS BY BZ CF CL CM CN CO CY DO EC ET FJ GD GE GF GH GT GU GY HN HT ID IN IQ JM KG KH KW KZ LB LC LK LR LS LT LV MA MC MD MG MM MS MU MV MX MZ NI OM PE PF PH PK PY QA SB SC SL SM SN SO SR SV SZ TG TH TR TT TZ UA UG UY UZ VC VN ZW"),
    ];

    /// <summary>The player's, by the name that settings use. An unknown country is among the others.</summary>
    public static string Current
    {
        get
        {
            string country = PlatformBridge.GetCountry();
            return country == "" ? Others : Array.Find(Tiers, tier => tier.Countries.Contains(country)).Name ?? Others;
        }
    }
}
