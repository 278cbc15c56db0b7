// A battle in some lines, in the order of its frames: how strong everybody was who joined, and a number for each twenty
// blows. The first line in which two battles differ says where they part.
#pragma once
#include <sstream>

#include "battle/SceneBattleRecord.h"

namespace referee {

inline std::string summaryOf(const Kq_Battlefield_Record& record) {
    constexpr size_t AtOnce = 20;
    const u16 first = record.objects.empty() ? u16(0) : record.objects[0].id;  // ids go on from a battle that was left
    std::multimap<int, std::string> lines;                                     // by frame
    const auto add = [&](int frame, auto... parts) {
        std::ostringstream line;
        line << "frame " << frame << ":";
        (line << ... << parts);
        lines.emplace(frame, line.str());
    };
    for (const auto& [random, id, frame, attack, hp] : record.objects)
        add(frame, ' ', id - first, " with attack ", attack, ", ", hp, " HP, dice ", random);
    u32 sum = 0;
    for (size_t i = 0; i < record.damages.size(); ++i) {
        Kq_Battlefield_Record::Damage blow = record.damages[i];
        blow.attacker = u16(blow.attacker - first);
        blow.target = u16(blow.target - first);
        for (const char byte : std::string_view(reinterpret_cast<const char*>(&blow), sizeof blow))
            sum = sum * 31 + u8(byte);
        if ((i + 1) % AtOnce == 0) add(blow.frame, ' ', i + 1, " blows ", sum);
    }
    std::ostringstream text;
    text << "seed " << record.identity.seed << "\nspreads";
    for (const i32 value : record.serials) text << ' ' << value;
    for (const auto& [frame, line] : lines) text << '\n' << line;
    text << "\nin all " << record.damages.size() << " blows " << sum;
    return text.str();
}

// Where one battle differs from the other: a line of each. Nothing if one is the other's beginning, because the player
// may leave early.
inline std::string difference(const std::string& decided, const std::string& shown) {
    std::istringstream left(decided), right(shown);
    for (std::string one, other; std::getline(left, one) && std::getline(right, other);)
        if (one != other && !left.eof() && !right.eof()) return "decided: " + one + "\nshown:   " + other;
    return "";
}

}  // namespace referee
