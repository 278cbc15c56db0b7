// The server sends a letter as numbers; the wording stands in the table of letters.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Championship.h"
#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/DBC/StaticDB_Forge.h"
#include "Classes/DBC/StaticDB_Mail.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/DBC/StaticDB_PTerritory.h"
#include "Classes/DBC/StaticDB_PvpKing.h"
#include "Classes/DBC/StaticDB_Upgrade.h"
#include "Classes/DBC/StaticDB_WorldTree.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Mail/EmailFrame.h"

// Ids of texts that name the subject of letters whose own title doesn't.
static const std::map<int, int> s_subjects = {
    {8, 160206},  {9, 40012},   {11, 160210}, {13, 60601},  {14, 160217}, {15, 34583},  {16, 101010},
    {17, 44014},  {21, 110038}, {22, 110041}, {23, 110051}, {24, 110055}, {25, 40018},  {26, 125647},
    {27, 127001}, {28, 31752},  {29, 117024}, {30, 165001}, {73, 110178}, {74, 193001}, {90, 2290}};

// Gives the text id of a letter's subject, or 0 if it has none, in which case both callers use the
// wording's own title.
static int subjectOf(int type) {
    constexpr int FirstPlan = 82, LastPlan = 84;
    if (type < FirstPlan || type > LastPlan) return ValueOf(s_subjects, type);
    const auto& plans = StaticDB::GetUpgradeInfos();
    // Types 82 to 84 stand for the upgrade plans by position, so 83 reads plans[1]. A shorter
    // table gives 0 instead of reading past its end.
    const size_t plan = size_t(type - FirstPlan);
    return plan < plans.size() ? plans[plan].Text : 0;
}

static std::string fillPlaces(std::string text, const T_EmailInfo& wording) {
    // Param and Param2 are themselves text ids. Without a positive id the place stays in the text
    // as it is.
    if (wording.Param > 0) Replace_all(text, "%{0}", GetTextInfo(wording.Param));
    if (wording.Param2 > 0) Replace_all(text, "%{1}", GetTextInfo(wording.Param2));
    return text;
}

static std::string titleOf(const T_EmailInfo& wording) { return wording.Title ? GetTextInfo(wording.Title) : ""; }

// The short form for the list: the subject alone, or the wording's title. _getContentText uses it
// as well, to name the activity in a letter.
std::string EmailFrame::_getActivityName(const T_EmailInfo& wording) {
    const int subject = subjectOf(wording.Type);
    return fillPlaces(subject ? GetTextInfo(subject) : titleOf(wording), wording);
}

std::string EmailFrame::_getTitleChar(const T_EmailInfo& wording) {
    constexpr int RewardOf = 160208;
    const int subject = subjectOf(wording.Type);
    // The long form for the opened letter sets the subject into text 160208. For type 9 that is
    // text 40012 inside 160208, where _getActivityName gives 40012 alone.
    return fillPlaces(subject ? FormatText(GetTextInfo(RewardOf), {GetTextInfo(subject)}) : titleOf(wording), wording);
}

// ---- contents

namespace {

// The parameters that stand before the first "#" of a letter.
struct Parts {
    std::vector<std::string> texts;
    size_t count() const { return texts.size(); }
    // Anything that isn't a number reads as 0. The index isn't checked, so callers have to know
    // the count first.
    int operator[](size_t i) const { return atoi(texts[i].c_str()); }
    const std::string& text(size_t i) const { return texts[i]; }
    bool isAllZero() const {
        // Words count as zero here too, and a list without parameters is all zero.
        return std::ranges::all_of(texts, [](const std::string& text) { return !atoi(text.c_str()); });
    }
};

using Values = std::initializer_list<TextValue>;
using Written = std::optional<std::string>;  // none: the letter has nothing to tell

// One rule serves all types whose parameters have the same order. Its function runs only with at
// least `least` parameters, so it may read that many unchecked and has to compare the count for
// any beyond them.
struct Rule {
    std::set<int> types;
    size_t least;  // number of parameters that the text needs
    // A plain function pointer, so the lambdas in the table can't capture anything and get all
    // they need as arguments.
    Written (*write)(const std::string& content, const Parts& p, int type);
};

Written fill(const std::string& content, Values values) { return FormatText(content, values); }

// The session of the season tournament is told last; old letters, which have only the `others`, don't name it.
const T_PvpKingSession* sessionOf(const Parts& p, size_t others) {
    // With three others, a fourth parameter is the session's number; if there are just three,
    // session 1 is taken. The result can be null for an unknown number.
    return StaticDB::GetPvpSession(p.count() > others ? p[p.count() - 1] : 1);
}

// The functions put the parameters into the order of the wording, which often differs from the
// order in the letter. A type belongs in one rule only, as the first match wins.
const Rule s_rules[] = {
    {{9, 13, 14}, 1, [](auto& content, auto& p, int) { return fill(content, {p.text(0)}); }},
    {{21, 22, 23},
     2,
     [](auto& content, auto& p, int type) {
         // at() throws for a type without a subject, so a type added here needs an entry in
         // s_subjects too.
         return fill(content, {GetTextInfo(s_subjects.at(type)), p[0], p[1]});
     }},
    {{24},
     3,
     [](auto& content, auto& p, int type) {
         return fill(content, {GetTextInfo(s_subjects.at(type)), p[0], p[1], p[2]});
     }},
    {{29},
     3,
     [](auto& content, auto& p, int) {
         const ChampionshipSegment* tier = StaticDB::GetChampionshipSegmentItem(u32(p[1]));
         // A tier that the table doesn't know gives no text, and _getContentText then picks the
         // fallback. The lookups in the rules below work the same way.
         return tier ? fill(content, {p[0], GetTextInfo(tier->SegmentText), p[2]}) : Written{};
     }},
    {{33},
     3,
     [](auto& content, auto& p, int) {
         const T_PvpKingSession* session = sessionOf(p, 3);
         return session ? fill(content, {p[0], GetTextInfo(session->PlayNameID), p[1], p[2]}) : Written{};
     }},
    {{34, 35, 36},
     2,
     [](auto& content, auto& p, int) {
         const T_PvpKingSession* session = sessionOf(p, 2);
         return session ? fill(content, {p[0], GetTextInfo(session->PlayNameID), p[1]}) : Written{};
     }},
    {{37},
     4,
     [](auto& content, auto& p, int) {
         // The fourth parameter is a text, unless a fifth one of "1" marks it as a text id.
         // "8,2,3,501,1" puts in the text with id 501, while "8,2,3,501" puts in "501" itself.
         // Either way it moves to second place.
         const bool isTextId = p.count() == 5 && p.text(4) == "1";
         return fill(content, {p[0], isTextId ? GetTextInfo(p[3]) : p.text(3), p[1], p[2]});
     }},
    {{38},
     2,
     [](auto& content, auto& p, int) {
         // The same mark in third place: "7,501,1" looks up text 501, and "7,501" shows the
         // number.
         const bool isTextId = p.count() == 3 && p.text(2) == "1";
         return fill(content, {p[0], isTextId ? GetTextInfo(p[1]) : p.text(1)});
     }},
    {{41, 44, 56},
     1,
     [](auto& content, auto& p, int type) {
         // The three types differ only in the activity whose gifts are searched; type 56 takes the
         // last branch.
         const T_ThemeActivityMode mode = type == 41 ? Theme_WorldTree : type == 44 ? Theme_Bosses : Theme_Enemies;
         const T_WorldTreeGift* gift = StaticDB::GetTAGiftById(mode, u16(p[0]));
         return gift ? fill(content, {GetTextInfo(u32(gift->TextId))}) : Written();
     }},
    {{48}, 1, [](auto& content, auto& p, int) { return fill(content, {p[0]}); }},
    {{49},
     2,
     [](auto& content, auto& p, int) {
         // The wording names them the other way round, so "3,10" fills in 10 and then 3.
         return fill(content, {p[1], p[0]});
     }},
    {{63},
     1,
     [](auto& content, auto& p, int) {
         const T_ForgeGift* gift = First(StaticDB::GetForgeConfig().gifts, &T_ForgeGift::ID, u16(p[0]));
         return gift ? fill(content, {GetTextInfo(u32(gift->TextId))}) : Written();
     }},
    {{65},
     2,
     [](auto& content, auto& p, int) {
         constexpr int Modes = 192002;
         // Modes follow each other from text 192002, so mode 2 reads 192004. A closing "0" doesn't
         // mean zero here but is told as "1000+".
         const bool isMost = p.count() == 2 && p.text(1) == "0";
         return fill(content, {GetTextInfo(p[0] + Modes), isMost ? "1000+" : std::to_string(p[1])});
     }},
    {{68},
     1,
     [](auto& content, auto& p, int) {
         const T_MonopolyGift* gift = StaticDB::GetMonopolyGift(u16(p[0]));
         return gift ? fill(content, {GetTextInfo(u32(gift->TextId))}) : Written();
     }},
    {{73, 85, 86},
     2,
     [](auto& content, auto& p, int) {
         // Takes the first two even from a longer list, where writePlain would put in a third or
         // give up.
         return fill(content, {p[0], p[1]});
     }},
    {{74},
     0,
     [](auto& content, auto&, int) {
         // Needs no parameter; the text comes from entry 1 of the table.
         const T_Emergency* alarm = StaticDB::GetEmergency(1);
         return alarm ? fill(content, {GetTextInfo(alarm->TextID)}) : Written();
     }},
    {{88},
     2,
     [](auto& content, auto& p, int) {
         // The first parameter counts from text 1855, so 3 reads text 1858.
         return fill(content, {GetTextInfo(p[0] + 1855), p[1]});
     }},
    {{89},
     1,
     [](auto& content, auto& p, int) {
         const T_PTerritoryDanScore* dan = StaticDB::GetPTerritoryDan(p[0]);
         return dan ? fill(content, {GetTextInfo(dan->Text)}) : Written();
     }},
    {{107}, 1, [](auto& content, auto& p, int) { return p.count() == 1 ? fill(content, {p.text(0)}) : Written(); }},
    {{112}, 0, [](auto& content, auto&, int) { return Written(content); }},
};

Written writePlain(const std::string& content, const Parts& p) {
    // For types without a rule: one to three numbers are put in as they come. Any other count
    // gives no text.
    switch (p.count()) {
        case 1:
            return fill(content, {p[0]});
        case 2:
            return fill(content, {p[0], p[1]});
        case 3:
            return fill(content, {p[0], p[1], p[2]});
        default:
            return {};
    }
}

Written write(const T_EmailInfo& wording, const std::string& content, const Parts& p) {
    const auto* rule =
        std::ranges::find_if(s_rules, [&](const Rule& rule) { return rule.types.contains(wording.Type); });
    if (rule == std::end(s_rules)) return writePlain(content, p);
    // The count is compared before the rule runs, because its function reads the parameters
    // unchecked.
    return p.count() < rule->least ? Written() : rule->write(content, p, wording.Type);
}

}  // namespace

// The wording's places are filled before texts of other players are put in, so that those can't contain places.
std::string EmailFrame::_getContentText(const T_EmailInfo& wording, const std::string& body) {
    constexpr int NothingReached = 160205;
    const std::string content = fillPlaces(GetTextInfo(wording.Content), wording);
    // Keeps what stands before the first "#", so "12,3#7" leaves "12,3". Without a "#" the whole
    // body is taken.
    const std::string parameters = body.substr(0, body.find('#'));
    if (parameters.empty()) {
        // Without parameters these types get the activity's name in their text; all others show
        // the wording as it stands.
        const bool namesActivity = std::set{9, 13, 14, 90, 99}.contains(wording.Type);
        return namesActivity ? FormatText(content, {_getActivityName(wording)}) : content;
    }
    const Parts parts{SplitStdString(PlainText(parameters), ",")};
    // If no text could be written, a letter of zeros such as "0,0" gets text 160205 and any other
    // stays empty.
    return write(wording, content, parts).value_or(parts.isAllZero() ? GetTextInfo(NothingReached) : "");
}

std::string EmailFrame::_getTimeStrByTime(u32 time, bool plain, bool clock) {
    constexpr int Until = 34242;
    // Month, day and year come without leading zeros in month and day; `clock` adds hours and
    // minutes.
    const std::string date = FormatTimeToDate(time, clock ? "%Y/%-m/%-d %H:%M" : "%Y/%-m/%-d");
    // Unless it is plain, the date follows text 34242, as in the line that tells when a letter
    // expires.
    return plain ? date : std::string(GetTextInfo(Until)) + " " + date;
}
