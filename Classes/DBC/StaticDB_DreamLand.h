// The sleeper's garden: what lies under its board, and the atlas that its treasures fill.
#pragma once
#include "Classes/DBC/EventShopGoods.h"

struct T_DreamLandItemRewardData {
    u16 ID = xml("ID");
    std::vector<TypeResInfoBig> Reward = xml("Reward").from(3);
};

struct T_DreamLandAtlasData {
    u16 ID = xml("ID");
    std::vector<TypeResInfoBig> Reward = xml("Reward").from(3);
    i32 PuzzleCnt = xml("PuzzleCnt"), OverflowRefund = xml("OverflowRefund");
    i32 ChapterNo = xml("ChapterNo"), StoryTitleId = xml("StoryTitleId"), StoryId = xml("StoryId");
};

// How an item is drawn on the board.
struct T_DreamLandItemData {
    u16 ID = xml("ID");
    std::string IMG = xml("IMG");
    float PicZoomX = xml("PicZoomX"), PicZoomY = xml("PicZoomY");  // in cells
};

struct T_DreamLand {
    i32 Max = xml("Max"), Time = xml("Time"), IsGuar = xml("IsGuar"), Boom = xml("Boom"), ItemSpace = xml("ItemSpace");
    std::vector<T_DreamLandItemRewardData> itemRewards = {};
    std::vector<T_DreamLandAtlasData> atlas = {};
    std::vector<T_WorldTreeShopData> shop = {};
    std::vector<T_DreamLandItemData> items = {};
};

namespace StaticDB {
const T_DreamLand& GetDreamLandConfig();
}
