/*
 * Passes stored texts through pairs of functions, one reading a record and one writing it, and
 * compares the result with what should survive. Wrappers give all record types the same signature,
 * so one table can hold them. Its cases show which malformed parts are skipped, filled up or cut.
 * Equal input and output means that the record kept everything.
 */
#include "localdata/LocalRecords.h"

namespace {

// Reads a text and writes it again. The record must hold all that a device has stored, and nothing else.
template <auto read, auto write, class Record>
std::string again(const std::string& text) {
    Record record;
    read(&text, record);
    std::string written;
    write(record, written);
    return written;
}

std::string bossTeams(const std::string& text) {
    BossHeroTeams teams;
    // Reads at most three teams; missing ones are written as empty, so "4;5" becomes "4;5;".
    _strToBossHeroVec(&text, teams, 3);
    std::string written;
    _bossHeroVecToStr(teams, written);
    return written;
}

std::string lineup(const std::string& text) {
    LocalData_Lineup lineup;
    _strToLineup(text, lineup);
    std::string written;
    _lineupToStr(lineup, written);
    return written;
}

std::string layout(const std::string& text) {
    std::vector<BuildingLayout> layouts;
    ParseBuildingPosStr({text}, layouts, 3);
    std::vector<std::string> texts;
    MakeBuildingPosStrVec(layouts, texts);
    // Throws if the writer made no text at all, so an empty layout still has to yield one.
    return texts.at(0);
}

// Each line makes a plain function for one record type, which the table below can store as a
// pointer.
constexpr auto heroes = again<_strToHero, _heroToStr, HeroIdsInfo>;
constexpr auto favorites = again<_strToFavorites, _favoritesToStr, LocalData_Favorite>;
constexpr auto holyFire = again<_strToHolyFire, _holyFireToStr, LocalData_HolyFire>;
constexpr auto racing = again<_strToRacing, _racingToStr, LocalData_Racing>;
constexpr auto users = again<strToUserID, userIDToStr, LocalData_Users>;
constexpr auto championship = again<_strToHCHero, _hcHeroToStr, LocalData_HeroChampionship>;
constexpr auto soulArms = again<_strToSoulArmsLock, _SoulArmsLockToStr, LocalData_Lock>;
constexpr auto superPet = again<_strToSuperPetLock, _SuperPetLockToStr, LocalData_Lock>;
constexpr auto mapPositions = again<_strToGVGPos, _GVGPosToStr, GVGPosInfo>;
constexpr auto teamNames = again<_strToGVGTeamName, _GVGTeamNameToStr, GVGTeamNameInfo>;
constexpr auto tower = again<_strToTowerDefense, _TowerDefenseToStr, LocalData_NewTowerDefense>;
constexpr auto preferences = again<_strToHeroPrefer, _heroPreferToStr, HeroPreferData>;

}  // namespace

TEST(LocalRecords, KeepWhatFitsAndSkipTheRest) {
    // A lineup has nine pairs. One semicolon more makes ten parts, and then the whole text is
    // dropped for zeros.
    const std::string nine = "1,101;2,0;3,0;4,0;5,0;6,0;7,0;8,0;9,0", none = "0,0;0,0;0,0;0,0;0,0;0,0;0,0;0,0;0,0";
    // Numbers too large for their field wrap around: 300 becomes 300 - 256 = 44 and 70000 becomes
    // 70000 - 65536 = 4464. In that lineup the pair "5" lacks its second half, so it and all pairs
    // after it stay zero. Layouts go by their first number: the later entry for 3 replaces the
    // earlier one, and the entry with too few parts is left out.
    const struct {
        std::string (*again)(const std::string&);
        std::string text, written;
    } cases[] = {
        {heroes, "", ""},
        {heroes, "1,,2,x", "1,2,0"},
        {bossTeams, "1,2;;3", "1,2;;3"},
        {bossTeams, "4;5", "4;5;"},
        {bossTeams, "1;2;3;4", "1;2;3"},
        {favorites, ",7,,3", "3,7"},
        {holyFire, "5#", "5#0"},
        {holyFire, "5", ""},
        {racing, "1,2;3;7#300,3#,3#4#5", "1,2;3;7#44"},
        {racing, "1,2", ";;"},
        {users, "5,-2,,7;", "5,7;"},
        {users, "5,7", ";"},
        {championship, "7", "7"},
        {championship, "7;1,2,3,4;1,2,3;1,2,3,4,5", "7;1,2,3,4"},
        {soulArms, "5,1,,2;;6,3;8", "5,1,0,2;6,3"},
        {soulArms, "5,1;5,2;6,1,2,3,4,5,6,7", "5,1,2"},
        {superPet, "5,1,2,3,4;6,1,2,3,4,5", "5,1,2,3,4"},
        {mapPositions, "3,North;4;,x;5,South,z", "3,North;5,South"},
        {teamNames, "", ";2;3"},
        {teamNames, "a;b;c;d", "a;b;c"},
        {tower, "101#1,102#2,5#;201#3", "101#1,102#2;201#3"},
        {preferences, "1,Main,101,102;0,Spare,", "1,Main,101,102;0,Spare,"},
        {preferences, "0,A,5,-3,,7;0;0,B,6", "0,A,5,7"},
        {lineup, nine, nine},
        {lineup, nine + ";", none},
        {lineup, "300,70000;5;1,1;1,1;1,1;1,1;1,1;1,1;1,1", "44,4464;0,0;0,0;0,0;0,0;0,0;0,0;0,0;0,0"},
        {layout, ";", ""},
        {layout, "7,1201,3,5,11|12;", "7,1201,3,5,11|12;"},
        {layout, "3,1201,4,5,8|9;3,1300,6,7;4,1,2;", "3,1300,6,7;"},
        {layout, "3,1201,4,5,;", "3,1201,4,5,0;"},
    };
    // The name again here means the function of the case and hides the template above.
    for (const auto& [again, text, written] : cases) EXPECT_EQ(again(text), written) << text;
}

TEST(LocalRecords, CutLongTeamNamesBetweenCharacters) {
    // The accented letter takes two bytes, so the name has 32. Keeping 31 would leave half a
    // character, which is why the cut falls before the letter and 30 remain.
    std::string text = std::string(30, 'a') + "\u00e9;b";
    GVGTeamNameInfo names;
    _strToGVGTeamName(&text, names);
    EXPECT_EQ(names.names[0], std::string(30, 'a'));
}
