/*
 * Turns records of local data into short texts and back. A reader splits its text at the
 * separators of that record, and numbers() or readPairs() change the pieces into ids; the writer
 * builds the same form again, mostly with joined() or pairs(). Reader and writer belong together,
 * so a separator or a field order that changes in one has to change in the other. Some records
 * hold parallel vectors: their readers add to all of them at once, and their writers compare the
 * lengths before they index. Nothing is kept between calls.
 */
#include "localdata/LocalRecords.h"

#include "Classes/Logic/Tools/Tool_Text.h"

// Text that doesn't begin with a number gives 0, and reading ends at the first character that
// isn't a digit: "12x" is 12. Of a value beyond 32 bits the low 32 bits remain, so 4294967301
// becomes 5.
static i32 number(const std::string& text) { return i32(strtoll(text.c_str(), nullptr, 10)); }

// What an empty piece means: "1,,3" gives {1, 3} with Dropped and {1, 0, 3} with Zero. Zero is for
// texts in which the position of a number counts.
enum class Empty { Dropped, Zero };

static std::vector<i32> numbers(std::string_view text, char separator = ',', Empty empty = Empty::Dropped) {
    std::vector<i32> all;
    for (const std::string& piece : SplitStdString(text, {&separator, 1}))
        if (!piece.empty() || empty == Empty::Zero) all.push_back(number(piece));
    return all;
}

// The separator goes before each entry but the first, even if an entry writes nothing. Three teams
// {1, 2}, {} and {3} become "1,2;;3", so the third keeps its place.
template <class List, class Write>
static std::string joined(const List& list, char separator, Write write) {
    std::string text;
    bool first = true;
    for (const auto& entry : list) {
        if (!std::exchange(first, false)) text += separator;
        text += write(entry);
    }
    return text;
}

// Braced lists such as joined({a, b}) end up here, since a template can't deduce its list type
// from braces.
static std::string joined(const std::vector<i32>& list, char separator = ',') {
    return joined(list, separator, [](i32 id) { return std::to_string(id); });
}

// "hero#place,hero#place": reads pairs of two numbers, and skips other entries.
template <class Place>
static void readPairs(const std::string& text, std::vector<i32>& heroes, std::vector<Place>& places) {
    for (const std::string& piece : SplitStdString(text, ",")) {
        const auto parts = SplitStdString(piece, "#");
        // Both lists grow together or not at all, which keeps them equally long: "5#2,7,8#1" gives
        // the heroes {5, 8} and the places {2, 1}.
        if (parts.size() != 2 || parts[0].empty() || parts[1].empty()) continue;
        heroes.push_back(number(parts[0]));
        // With u8 as Place only the low byte remains: 300 is stored as 44.
        places.push_back(Place(number(parts[1])));
    }
}

// The loop runs over heroes, so places must be at least as long; callers compare the sizes first.
template <class Place>
static std::string pairs(const std::vector<i32>& heroes, const std::vector<Place>& places) {
    std::string text;
    for (size_t i = 0; i < heroes.size(); ++i)
        text += (i ? "," : "") + std::to_string(heroes[i]) + '#' + std::to_string(places[i]);
    return text;
}

void _strToHero(const std::string* text, HeroIdsInfo& record) {
    record.heroIds = text ? numbers(*text) : std::vector<i32>{};
}

void _heroToStr(const HeroIdsInfo& record, std::string& text) { text = joined(record.heroIds); }

void _strToBossHeroVec(const std::string* text, BossHeroTeams& teams, int count) {
    // The caller's count decides how many teams there are, also for a null text. With a count of
    // 3, "1,2;5" gives {1, 2}, {5} and an empty team; pieces beyond the count are ignored, and a
    // negative count gives no teams.
    teams.assign(std::max(count, 0), {});
    if (!text) return;
    const auto pieces = SplitStdString(*text, ";");
    for (size_t i = 0; i < std::min(teams.size(), pieces.size()); ++i) teams[i].heroIds = numbers(pieces[i]);
}

void _bossHeroVecToStr(const BossHeroTeams& teams, std::string& text) {
    text = joined(teams, ';', [](const LocalData_BossHero& team) { return joined(team.heroIds); });
}

void _strToFavorites(const std::string* text, LocalData_Favorite& record) {
    record.ids.clear();
    if (!text) return;
    // The map merges duplicates and sorts, so "7,3,7" is written back as "3,7".
    for (i32 id : numbers(*text)) record.ids[id] = true;
}

void _favoritesToStr(const LocalData_Favorite& record, std::string& text) {
    std::vector<i32> set;
    for (const auto& [id, isSet] : record.ids)
        if (isSet) set.push_back(id);
    text = joined(set);
}

void _strToHolyFire(const std::string* text, LocalData_HolyFire& record) {
    record = {};
    if (!text) return;
    const auto pieces = SplitStdString(*text, "#");
    // "3#10,,12" gives the number 3 and the heroes {10, 0, 12}; the empty piece stays as 0, so the
    // heroes after it keep their index.
    if (pieces.size() >= 2) record = {number(pieces[0]), numbers(pieces[1], ',', Empty::Zero)};
}

void _holyFireToStr(const LocalData_HolyFire& record, std::string& text) {
    text = record.heroIds.empty() ? "" : std::to_string(record.number) + '#' + joined(record.heroIds);
}

void _strToRacing(const std::string* text, LocalData_Racing& record) {
    record = {};
    if (!text) return;
    const auto pieces = SplitStdString(*text, ";");
    // Both line-ups must be there, or the record stays empty; the pairs after the second ";" are
    // optional.
    if (pieces.size() < 2) return;
    record.firstLineup = numbers(pieces[0]);
    record.secondLineup = numbers(pieces[1]);
    if (pieces.size() > 2) readPairs(pieces[2], record.sites, record.attackers);
}

void _racingToStr(const LocalData_Racing& record, std::string& text) {
    // The second ";" is written even without pairs. If sites and attackers differ in length, the
    // pairs are left out and the line-ups are still written.
    text = joined(record.firstLineup) + ';' + joined(record.secondLineup) + ';';
    if (record.sites.size() == record.attackers.size()) text += pairs(record.sites, record.attackers);
}

// Ids have 64 bits here, so number() would cut them. An empty or unreadable piece gives 0 and
// drops out with the other values that aren't above 0.
static std::vector<i64> userIds(const std::string& text) {
    std::vector<i64> ids;
    for (const std::string& piece : SplitStdString(text, ","))
        if (const i64 id = strtoll(piece.c_str(), nullptr, 10); id > 0) ids.push_back(id);
    return ids;
}

void strToUserID(const std::string* text, LocalData_Users& record) {
    record = {};
    if (!text) return;
    const auto pieces = SplitStdString(*text, ";");
    if (pieces.size() >= 2) record = {userIds(pieces[0]), userIds(pieces[1])};
}

void userIDToStr(const LocalData_Users& record, std::string& text) {
    // The short form of joined() takes only i32 lists, so the i64 ids need a writer of their own.
    const auto write = [](i64 id) { return std::to_string(id); };
    text = joined(record.first, ',', write) + ';' + joined(record.second, ',', write);
}

void _strToHCHero(const std::string* text, LocalData_HeroChampionship& record) {
    record = {};
    if (!text) return;
    const auto pieces = SplitStdString(*text, ";");
    // The first piece is the number and each further piece is a row: "2;11,1,0,7" gives the number
    // 2 and a = {11}, b = {1}, c = {0}, d = {7}.
    record.number = number(pieces[0]);
    for (size_t i = 1; i < pieces.size(); ++i) {
        const auto row = numbers(pieces[i], ',', Empty::Zero);
        // A row of another length is skipped as a whole; adding part of it would shift the four
        // columns against each other. An empty field counts as 0, so "11,,0,7" is still a full
        // row.
        if (row.size() != 4) continue;
        record.a.push_back(row[0]);
        record.b.push_back(row[1]);
        record.c.push_back(row[2]);
        record.d.push_back(row[3]);
    }
}

void _hcHeroToStr(const LocalData_HeroChampionship& record, std::string& text) {
    // The names are bound by position, in the order in which the struct declares its members: the
    // second one is record.number. Reordering the struct changes what is written here.
    const auto& [a, leading, b, c, d] = record;
    text.clear();
    if (b.size() != a.size() || c.size() != a.size() || d.size() != a.size()) return;
    text = std::to_string(leading);
    for (size_t i = 0; i < a.size(); ++i) text += ';' + joined({a[i], b[i], c[i], d[i]});
}

// An entry is a key and 1 to mostValues values. With mostValues = 4, entries of 2 to 5 fields are
// taken and others are skipped.
static void readLock(const std::string* text, LocalData_Lock& record, size_t mostValues) {
    record.values.clear();
    if (!text) return;
    for (const std::string& piece : SplitStdString(*text, ";")) {
        if (piece.empty()) continue;
        const auto fields = numbers(piece, ',', Empty::Zero);
        if (fields.size() < 2 || fields.size() > 1 + mostValues) continue;
        // A key that comes again adds to its values instead of replacing them: "7,1;7,2" gives 7
        // the values {1, 2}.
        auto& values = record.values[fields[0]];
        values.insert(values.end(), fields.begin() + 1, fields.end());
    }
}

// A ";" follows each entry except the map's last, so it may also stand at the end of the text.
static void writeLock(const LocalData_Lock& record, std::string& text) {
    text.clear();
    for (auto entry = record.values.begin(); entry != record.values.end();) {
        // The iterator moves on before the entry is written, so the comparison with end() below
        // asks whether another entry follows. The references stay valid, as the map isn't changed.
        const auto& [key, values] = *entry++;
        // Skipped entries are why a ";" can be last: {1: {5}, 2: {}} becomes "1,5;". The reader
        // ignores the empty piece after it.
        if (values.empty()) continue;
        text += std::to_string(key) + ',' + joined(values);
        if (entry != record.values.end()) text += ';';
    }
}

void _strToSoulArmsLock(const std::string* text, LocalData_Lock& record) { readLock(text, record, 6); }
void _SoulArmsLockToStr(const LocalData_Lock& record, std::string& text) { writeLock(record, text); }
void _strToSuperPetLock(const std::string* text, LocalData_Lock& record) { readLock(text, record, 4); }
void _SuperPetLockToStr(const LocalData_Lock& record, std::string& text) { writeLock(record, text); }

void _strToGVGPos(const std::string* text, GVGPosInfo& record) {
    record.entries.clear();
    if (!text) return;
    for (const std::string& piece : SplitStdString(*text, ";")) {
        const auto fields = SplitStdString(piece, ",");
        // The label may be empty, and fields after it are ignored: "3,left,x" gives position 3
        // with the label "left".
        if (fields.size() >= 2 && !fields[0].empty()) record.entries.push_back({number(fields[0]), fields[1]});
    }
}

void _GVGPosToStr(const GVGPosInfo& record, std::string& text) {
    text = joined(record.entries, ';',
                  [](const auto& entry) { return std::to_string(entry.position) + ',' + entry.label; });
}

void _strToGVGTeamName(const std::string* text, GVGTeamNameInfo& record) {
    // Brings back the default names "1", "2" and "3", which stay for teams that have no piece in
    // the text.
    record = {};
    if (!text) return;
    const auto pieces = SplitStdString(*text, ";");
    for (size_t i = 0; i < std::min(std::size(record.names), pieces.size()); ++i) {
        // At most 31 bytes fit before the closing zero. The cut counts bytes and may split a
        // character of several bytes, hence the call that follows.
        std::string name = pieces[i].substr(0, sizeof record.names[i] - 1);
        CutInvalidUTF8Tail(name);
        // strncpy fills the rest of the array with zeros, so nothing of a longer earlier name
        // remains.
        std::strncpy(record.names[i], name.c_str(), sizeof record.names[i]);
    }
}

void _GVGTeamNameToStr(const GVGTeamNameInfo& record, std::string& text) {
    text = joined(record.names, ';', [](const char* name) { return std::string(name); });
}

void _strToTowerDefense(const std::string* text, LocalData_NewTowerDefense& record) {
    // The mode isn't part of the text, so it is carried over while all lists are emptied.
    record = {
        .mode = record.mode, .cells1 = {}, .heroes1 = {}, .cells2 = {}, .heroes2 = {}, .extra1 = {}, .extra2 = {}};
    if (!text) return;
    const auto pieces = SplitStdString(*text, ";");
    readPairs(pieces[0], record.heroes1, record.cells1);
    if (pieces.size() > 1) readPairs(pieces[1], record.heroes2, record.cells2);
}

void _TowerDefenseToStr(const LocalData_NewTowerDefense& record, std::string& text) {
    text.clear();
    // Lists of unequal length can't be paired: in the first line-up this empties the whole text,
    // in the second it only leaves that line-up out. Without a second line-up no ";" is written.
    if (record.heroes1.size() != record.cells1.size()) return;
    text = pairs(record.heroes1, record.cells1);
    if (record.heroes2.empty() || record.heroes2.size() != record.cells2.size()) return;
    text += ';' + pairs(record.heroes2, record.cells2);
}

void _strToHeroPrefer(const std::string* text, HeroPreferData& record) {
    record.list.clear();
    if (!text) return;
    for (const std::string& piece : SplitStdString(*text, ";")) {
        if (piece.empty()) continue;
        const auto fields = SplitStdString(piece, ",");
        // Unlike an empty piece, one with fewer than three fields ends the reading:
        // "1,A,5;x;0,B,6" keeps only A.
        if (fields.size() < 3) return;
        HeroPreferInfo& preference = record.list.emplace_back(HeroPreferInfo{number(fields[0]) != 0, fields[1], {}});
        // Ids that aren't above 0 are dropped, so an empty third field gives a preference without
        // heroes.
        for (size_t i = 2; i < fields.size(); ++i)
            if (const i32 id = number(fields[i]); id > 0) preference.heroIds.push_back(id);
    }
}

void _heroPreferToStr(const HeroPreferData& record, std::string& text) {
    text = joined(record.list, ';', [](const HeroPreferInfo& preference) {
        // The comma after the name is written even if there are no heroes, as in "1,A,", because
        // the reader asks for a third field.
        return (preference.selected ? "1," : "0,") + preference.name + ',' + joined(preference.heroIds);
    });
}

void _strToLineup(const std::string& text, LocalData_Lineup& lineup) {
    const auto pieces = SplitStdString(text, ";");
    // Exactly nine pieces are needed; any other count gives a line-up of zeros.
    if (pieces.size() != LocalData_Lineup::Slots) {
        lineup = {};
        return;
    }
    for (size_t slot = 0; slot < pieces.size(); ++slot) {
        const auto fields = numbers(pieces[slot], ',', Empty::Zero);
        if (fields.size() != 2) return;
        // The position comes first, then the hero: "3,120" puts 3 into positions and 120 into
        // heroIds. Both vectors must already have nine entries, as those of a new LocalData_Lineup
        // do.
        lineup.positions[slot] = u8(fields[0]);
        lineup.heroIds[slot] = u16(fields[1]);
    }
}

void _lineupToStr(const LocalData_Lineup& lineup, std::string& text) {
    if (lineup.heroIds.size() != LocalData_Lineup::Slots || lineup.positions.size() != LocalData_Lineup::Slots) return;
    text.clear();
    for (size_t slot = 0; slot < LocalData_Lineup::Slots; ++slot)
        text += (slot ? ";" : "") + std::to_string(lineup.positions[slot]) + ',' + std::to_string(lineup.heroIds[slot]);
}

static BuildingLayout readLayout(std::string_view text) {
    BuildingLayout layout;
    if (text.size() < 2) return layout;
    // The writer ends each building with ";", so the last one is removed before splitting.
    if (text.ends_with(';')) text.remove_suffix(1);
    for (const std::string& piece : SplitStdString(text, ";")) {
        const auto fields = SplitStdString(piece, ",");
        if (fields.size() < 4) continue;
        BuildingPosInfo building{{}, number(fields[0]), number(fields[1]), number(fields[2]), number(fields[3])};
        // Only an entry of exactly five fields has heroes: "12,3,4,5,100|0|102" is key 12, type 3,
        // x 4, y 5 and the heroes {100, 0, 102}.
        if (fields.size() == 5) building.heroIds = numbers(fields[4], '|', Empty::Zero);
        // If a key comes twice, the later building replaces the earlier one.
        layout[building.key] = std::move(building);
    }
    return layout;
}

void ParseBuildingPosStr(const std::vector<std::string>& texts, std::vector<BuildingLayout>& layouts, int limit) {
    layouts.clear();
    for (const std::string& text : texts) {
        if (int(layouts.size()) >= limit) return;
        // A text without buildings still adds an empty layout, so layouts[i] belongs to texts[i].
        layouts.push_back(readLayout(text));
    }
}

void MakeBuildingPosStrVec(const std::vector<BuildingLayout>& layouts, std::vector<std::string>& texts) {
    texts.clear();
    for (const BuildingLayout& layout : layouts) {
        std::string& text = texts.emplace_back();
        for (const auto& [key, building] : layout) {
            text += joined({building.key, building.type, building.x, building.y});
            // The fifth field is left out without heroes, and "|" separates them because ","
            // already separates the fields.
            if (!building.heroIds.empty()) text += ',' + joined(building.heroIds, '|');
            text += ';';
        }
    }
}

void ParseLineupStr(const std::vector<std::string>& texts, std::vector<LocalData_Lineup>& lineups, int limit) {
    lineups.clear();
    for (const std::string& text : texts) {
        if (int(lineups.size()) >= limit) return;
        _strToLineup(text, lineups.emplace_back());
    }
}

void MakeLineupStrVec(const std::vector<LocalData_Lineup>& lineups, std::vector<std::string>& texts) {
    texts.clear();
    // A line-up with other than nine slots leaves its new text empty, but keeps its place in the
    // list.
    for (const LocalData_Lineup& lineup : lineups) _lineupToStr(lineup, texts.emplace_back());
}
