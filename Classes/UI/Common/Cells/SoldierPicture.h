#pragma once
#include "Classes/DBC/StaticDB_Soldier.h"

// A soldier's portrait for cells; the table names only the small figure.
inline std::string SoldierPicture(const T_SoldierInfo& soldier) {
    constexpr std::string_view Folder = "/soldier/";
    std::string picture = soldier.Icon_s;
    if (const size_t at = picture.find(Folder); at != picture.npos) picture.replace(at, Folder.size(), "/soldiernew/");
    return picture;
}
