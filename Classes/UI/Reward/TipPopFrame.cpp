/*
 * Describes one reward by its kind and id, or shows a given title and text. Show stores kind, id
 * and count before it opens the frame, because _initData chooses the canvas, the cell and the
 * texts by them. Rewards end in _fill, which writes the name, the explanation and the number held.
 * For plain text _initData stops early, and updateInfo writes the labels afterwards.
 */
#include "Classes/UI/Reward/TipPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Frame.h"

// The order must follow E_TipPopFrame, so TipPop_Hero (3) and TipPop_TowerItem (4) share 117735.
// The first entry is not read, because _initData returns before that for text.
static constexpr int Titles[] = {0, 36546, 36545, 117735, 117735, Phrase::GoodToKnow};  // by kind

void TipPopFrame::Show(E_TipPopFrame kind, u16 id, int count) {
    m_kind = kind;
    m_id = id;
    m_count = count;
    Show();
}

void TipPopFrame::Show(const char* title, const char* text) {
    Show(TipPop_Text, 0, 0);
    updateInfo(title, text);
}

void TipPopFrame::updateInfo(const char* title, const char* text) {
    Text("CanvasMain.TitleLabel", title);
    Text("CanvasMain.CanvasInfo.ContentLabel", text);
}

void TipPopFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);
    if (GetControl("TipLabel")) TextId("TipLabel", Phrase::TapBeside);
    for (const char* closes : {"ImgBkg", "CanvasMain.CloseImg"}) Click(closes, [this] { Close(false); });
    HideLeftovers({"CanvasMain.CanvasHero", "CanvasMain.CanvasHeroSoul", "CanvasMain.CanvasPet"});
}

void TipPopFrame::_initData() {
    constexpr int Soul = 41298, Pet = 34758, Chips = 42226;
    const bool isText = m_kind == TipPop_Text;
    Visible({{"CanvasMain.CanvasInfo", isText}, {"#CanvasBody", !isText}});
    if (isText) return;
    TextId("CanvasMain.TitleLabel", Titles[m_kind]);
    auto* cell = Get<D_ItemNewCanvas>("#CanvasBody.ItemNewCanvas");
    // A count of 0 reaches the cell as -1, while 5 stays 5.
    const ItemAmounts amounts{.count = m_count ? m_count : -1};

    if (m_kind == TipPop_Dice) {
        const T_PandoraDice* dice = StaticDB::GetPandoraDice(m_id);
        if (!dice) return;
        cell->SetPandoraDice(m_id);
        return _fill(GetTextInfo(dice->NameId), dice->ExplainId, Player_Pandora::m_pThis->GetDicNum(m_id));
    }
    if (m_kind == TipPop_TowerItem) {
        // The cell is fixed here, and neither m_id nor m_count has an influence.
        cell->SetTDItem({.id = 1, .count = 1, .kind = ItemCell_TDExp});
        return _fill("", 0, 0);
    }
    // Pets, souls and heroes all take their name from the hero table, so an id unknown there ends
    // here.
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(m_id);
    if (!hero) return;
    const char* name = GetTextInfo(hero->NameID);
    if (m_kind == TipPop_Pet) {
        const MSG_RESP_PETINFO_TEMP* pet = GetMainPlayer()->GetPetInfoById(m_id);
        cell->SetPet(m_id, amounts);
        // Level 1 adds one to the cards: 3 cards give 4 at level 1 but 3 at level 2. A pet the
        // player lacks gives 0.
        _fill(name, Pet, pet ? pet->cards + (pet->level == 1) : 0);
    } else if (m_kind == TipPop_HeroSoul) {
        cell->SetHeroSoul(m_id, amounts);
        _fill(FormatText(GetTextInfo(Soul), {name}), Chips, my<Player_HeroChips>()->GetHeroManualChip(m_id));
    } else {
        const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(hero->Skill1), u8(1));
        cell->SetHero(m_id, amounts);
        _fill(name, skill ? int(skill->TextId) : 0, GetMainPlayer()->GetHeroNumByBaseID(m_id));
    }
}

void TipPopFrame::_fill(const std::string& name, int textId, int held) {
    Text("#CanvasBody.NameLabel", name);
    ScrollText("#CanvasBody.TipLabel", GetTextInfo(textId));
    constexpr float Gap = 10;
    TextId("#CanvasBody.SumLabel", Phrase::YouHave);
    Text("#CanvasBody.NumLabel", "%d", held);
    // Comes last, when both labels have their final text.
    PlaceAfter(Get("#CanvasBody.SumLabel"), Get("#CanvasBody.NumLabel"), Gap);
}
