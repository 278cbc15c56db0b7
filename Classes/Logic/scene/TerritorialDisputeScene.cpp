/*
 * Puts heroes and their pets on the places of two sides and remembers the nodes by side and place,
 * so that they can be taken off again. Each way of removal ends in the DelHero that takes a place,
 * which removes both nodes and the entry together. InitDispute has to run before heroes are added.
 * A side other than 0 counts as the defenders.
 */
#include "Classes/Logic/scene/TerritorialDisputeScene.h"

#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "battle/SceneMap.h"

void TerritorialDisputeScene::InitDispute() {
    Init(Map);
    touchMargin = 2;
    m_map->SetZoomScale(m_map->GetScrollView()->getMinScale(), 0);
}

// Id 3 is place 3 of side 0, id 13 is place 3 of side 1. The result points to one static object
// that the next successful call overwrites, so copy it before asking again.
const T_Positon* TerritorialDisputeScene::PlaceOf(u8 id) {
    constexpr int Places = 10;
    static T_Positon found;
    const SceneMap::Cell* cell = SceneMap::Instance()->GetArenaCell(Map, id / Places, id % Places);
    if (!cell) return nullptr;
    found = {cell->x, cell->y, 0};
    return &found;
}

void TerritorialDisputeScene::AddHero(int side, Hero* hero, int place) {
    constexpr int FromLeft = 3, FromRight = 7;
    constexpr engine::Point BesideHim{20, 50};
    const CellTypeInfo* cell = GetCellTypeInfoByCamp(side != 0, place);
    INode* node = cell ? ActionPlayer::GetInstance()->GetHeroNode(hero, true) : nullptr;
    if (!cell) return;
    const engine::Point at = m_map->GetMapPositionByCell(0, cell->x, cell->y, true);
    // The hero gets his position even if no node can be shown for him.
    hero->SetPos(u16(at.x), u16(at.y));
    if (!node) return;  // without a node nothing is shown
    const auto enter = [&](INode* figure, Hero* data, engine::Point where) {
        ActionPlayer::GetInstance()->Enter(m_map, figure, data, where, side ? FromRight : FromLeft,
                                           data->info->Move_Type, float(data->info->Move_Speed));
    };
    enter(node, hero, at);
    INode* pet = hero->pet ? ActionPlayer::GetInstance()->GetHeroNode(hero->pet, true) : nullptr;
    if (pet) enter(pet, hero->pet, {at.x + BesideHim.x, at.y + BesideHim.y});
    // Clears whoever stood on this place before the entry is replaced. A hero recorded at another
    // place stays there until DelHero is called for it.
    DelHero(side, place);
    m_standing[side != 0][place] = {hero->id, engine::Ptr<INode>(node), engine::Ptr<INode>(pet)};
}

void TerritorialDisputeScene::DelHero(int side, const Hero* hero) {
    // Returning at once is necessary: the call erases the entry that the loop stands on.
    for (const auto& [place, standing] : m_standing[side != 0])
        if (standing.hero == hero->id) return DelHero(side, place);
}

void TerritorialDisputeScene::DelHero(int side, int place) {
    auto& standing = m_standing[side != 0];
    const auto found = standing.find(place);
    if (found == standing.end()) return;
    for (INode* node : {found->second.node.get(), found->second.pet.get()})
        if (node) m_map->RemoveNode(node);
    standing.erase(found);
}

void TerritorialDisputeScene::DelHeroAll(int side) {
    auto& standing = m_standing[side != 0];
    while (!standing.empty()) DelHero(side, standing.begin()->first);
}
