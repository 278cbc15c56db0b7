#pragma once
#include "Classes/DBC/StaticDB_Soldier.h"

// The portrait for cells; the table names the small figure.
inline std::string SoldierPicture(const T_SoldierInfo& soldier) {
    constexpr std::string_view Folder = "/soldier/";
    std::string picture = soldier.Icon_s;
    if (const size_t at = picture.find(Folder); at != picture.npos) picture.replace(at, Folder.size(), "/soldiernew/");
    return picture;
}
