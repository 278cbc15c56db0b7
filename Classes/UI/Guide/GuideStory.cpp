#include "Classes/UI/Guide/GuideStory.h"

#include "Classes/Logic/GameLogic.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "map/INode.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

using engine::Node;

static std::map<E_Guide, GuideTale>& tales() {
    static std::map<E_Guide, GuideTale> tales;
    return tales;
}

GuideStory::GuideStory(E_Guide id, GuideTale tale) { tales().emplace(id, std::move(tale)); }

const GuideTale* GuideStory::Get(E_Guide id) {
    const auto found = tales().find(id);
    return found == tales().end() ? nullptr : &found->second;
}

static Node* visible(D_Control* control) { return control && control->IsVisibleEx() ? control : nullptr; }

GuideTarget::GuideTarget(const char* control)
    : m_find([control = std::string_view(control)] {
          const size_t colon = control.find(':');
          BaseFrame* screen = Screens::Existing(control.substr(0, colon));
          return screen && screen->IsShow() ? visible(screen->GetControl(control.substr(colon + 1))) : nullptr;
      }) {}

static SelfScene* city() { return SceneManager::GetInstance()->GetSelfScene(); }

static void show(const Node& node) {
    NormalMap* map = city()->GetMapLayer();
    map->SetOffsetStatus(false);
    map->CameraMoveTo(int(node.getPositionX()), int(node.getPositionY()), 0);
    map->SetOffsetStatus(true);
}

// ---- what many stories need

bool IsHomeFree() { return GameLogic::m_pThis->GetState() == State_HomeCity && !FrameManager::m_pThis->IsShowPop(); }

GuideTarget BuildingNode(u16 baseId) {
    return [baseId]() -> Node* {
        const Building* building = GetMainPlayer()->GetBuildingByBaseIdMaxLvl(baseId);
        if (!building || !building->node) return nullptr;
        show(*building->node);
        return building->node;
    };
}

GuideDeed PickBuilding(u16 baseId) {
    return [baseId] {
        GetMainPlayer()->PickUpGameObject(GetMainPlayer()->GetBuildingByBaseIdMaxLvl(baseId), false);
        NC::Notify(4254, false);
    };
}

// ---- buying a building

static Node* shopRow(u16 baseId) {
    auto* list = ShopFrame::m_pThis.Shown() ? ShopFrame::m_pThis->Get<D_ListBox>("right_list") : nullptr;
    for (int i = 0; list && i < list->Count(); ++i) {
        D_Control* item = list->Data(i)->GetControl("item");
        if (!item || item->getTag() != baseId) continue;
        list->AdjustViewAtIndex(std::max(i - 2, 0));
        return visible(item);
    }
    return nullptr;
}

// Where it is meant to stand, or wherever there is room.
static GuideTurn place(u16 baseId, int x, int y) {
    ShopFrame::m_pThis->Close(false);
    if (!city()->TestAddBuilding(baseId, 0, x, y) && !city()->TestAddBuilding(baseId, 0, -1, -1)) return Guide_End;
    show(*city()->GetTestAddNode());
    return {};
}

std::vector<GuideRow> BuyBuilding(u16 baseId, int x, int y, GuideRow confirm) {
    constexpr int InTheShop = 45499;
    confirm.at = []() -> Node* { return visible(city()->GetConfirmButton()); };
    return {{.says = InTheShop,
             .at = "GameFrame:#ShopCanvs",
             .angle = 180,
             .touch = [=] { ShopFrame::m_pThis->ShowBuildingGuide(baseId, true); }},
            {.at = [=] { return shopRow(baseId); }, .touch = [=] { return place(baseId, x, y); }},
            std::move(confirm)};
}

std::vector<GuideRow> Chapters(std::initializer_list<std::vector<GuideRow>> chapters) {
    std::vector<GuideRow> all;
    for (const auto& rows : chapters) all.insert(all.end(), rows.begin(), rows.end());
    return all;
}

std::vector<GuideRow> Until(bool (*holds)(), std::vector<GuideRow> rows) {
    for (GuideRow& row : rows)
        if (!row.until) row.until = holds;
    return rows;
}

GuideTarget ListCell(const char* path, int row, const char* control) {
    return [=]() -> Node* {
        const std::string_view all = path;
        BaseFrame* screen = Screens::Existing(all.substr(0, all.find(':')));
        auto* list = screen && screen->IsShow()
                         ? dynamic_cast<D_ListBox*>(screen->GetControl(all.substr(all.find(':') + 1)))
                         : nullptr;
        return list && row < list->Count() ? visible(list->Data(row)->GetControl(control)) : nullptr;
    };
}
