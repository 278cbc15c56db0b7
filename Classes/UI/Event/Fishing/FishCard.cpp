/*
 * Draws a fish with its stars on a card, and looks up catches, held rewards and gear texts for the
 * fishing game. The functions keep no state of their own and read the tables and the player's data
 * at each call.
 */
#include "Classes/UI/Event/Fishing/FishCard.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "engine/Files.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

std::string FishPicture(const T_MiniGame_FishingElement& fish) {
    const std::string own = FormatText("ui/res/fishing/%s.png", {fish.LvlResource});
    if (engine::Files::instance()->exists(own)) return own;
    // Without a picture of its own, a fish gets the common one, and every other type gets the
    // second.
    return fish.FishType == Fish_Fish ? "ui/res/fishing/fish.png" : "ui/res/fishing/fishmap_2_2.png";
}

void ShowFish(D_Canvas& card, const char* picture, const T_MiniGame_FishingElement& fish, bool isCaught) {
    constexpr D_ImageColor Shadow{112, 138, 195, 1};
    if (auto* image = dynamic_cast<D_Image*>(card.GetControl(picture))) {
        image->SetImage(FishPicture(fish));
        image->SetColorCover(isCaught ? D_ImageColor{} : Shadow);
    }
    if (auto* stars = dynamic_cast<D_Canvas*>(card.GetControl("CanvasStars"))) {  // they are numbered from 0
        // Three stars show the tags 0, 1 and 2.
        for (D_Control* star : stars->GetControls()) star->setVisible(star->getTag() < fish.Star);
        return;
    }
    for (int n = 1; n <= 5; ++n) {
        // In this layout stars count from 1, and the picture is either a child named Img or the
        // star itself.
        const std::string star = FormatText("S.A_%d", {n}), picture = star + ".Img";
        card.Visible(star, n <= fish.Star);
        card.Image(card.GetControl(picture) ? picture : star,
                   isCaught ? "ui/res/fishing/stars.png" : "ui/res/fishing/stars01.png");
    }
}

bool IsFishCaught(const T_MiniGame_FishingElement& fish) {
    return Player_MiniGame::m_pThis->GetFishKindData().contains(fish.Param);
}

int FishingHeld(E_FishingReward reward) { return my<Player_Wealth>()->GetOtherResNum(RewardTypeChangeResType(reward)); }

std::string GearLevelText(int gear, int level) {
    constexpr int Names = 195377;  // plus the gear's number
    return FormatText(GetTextInfo(Names + gear), {level});
}

// The hook's figure is not a length and stays as it is. Others lose the part below a metre: 250
// becomes 2.
int GearEffect(int gear, int centimetres) { return gear == Gear_Hook ? centimetres : centimetres / 100; }
