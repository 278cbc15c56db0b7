/*
 * Draws a pet's head from a Hero, a hero row or a pet id. The overloads lead to the one for a hero
 * row, which resets stars and level, or to SetUnknown for an empty place.
 */
#include "Classes/UI/Common/Cells/D_PetCanvas.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_PetCanvas> s_regist("PetCanvas.xml", {"Canvas", "LabelLevel"}),
    s_large("PetPicture.xml", {"Canvas", "LabelLevel"});

void D_PetCanvas::_showLevel(bool show, int level) {
    if (!GetControl("LabelLevel")) return;
    Visible("LabelLevel", show);
    TextId("LabelLevel", Phrase::Lv, level);
}

void D_PetCanvas::SetPet(const Hero* pet, bool showLevel) {
    if (!pet) return SetUnknown();
    // This call hides the stars and sets level 1, so the pet's own level and stars must come after
    // it.
    SetPet(pet->info, false);
    _showLevel(showLevel, pet->GetPetLvl());
    if (const T_PetStar* star = StaticDB::GetPetStarOfLevel(pet->level)) SetStarInfo(star->Lv, true);
}

void D_PetCanvas::SetPet(const T_HeroInfo* info, bool showLevel) {
    if (!info) return;
    SetStarInfo(0, false);
    if (GetControl("ImageFrame")) {
        Image("ImageFrame", Player_Pet::GetPetFrameFile(info->Id));
        // Needed when the cell is used again, since SetUnknown hides the portrait.
        Visible("Image");
        Image("Image", GetHeroPortrait(*info, "_s"));
    }
    _showLevel(showLevel, 1);
}

void D_PetCanvas::SetPet(u16 pet, bool showLevel) {
    const T_PetInfo* row = StaticDB::GetPetInfo(pet);
    // An id without a row shows the empty place, but a row whose hero is null leaves the cell as
    // it was.
    row ? SetPet(row->hero, showLevel) : SetUnknown();
}

void D_PetCanvas::SetUnknown() {
    SetStarInfo(0, false);
    Image("ImageFrame", "ui/res/HeroNew/pet_icon_01.png");
    Visible("Image", false);
    _showLevel(false, 0);
}

void D_PetCanvas::SetStarInfo(int stars, bool show) {
    Visible("Canvas", show);
    if (show) Text("Canvas.Label", "%d", stars);
}
