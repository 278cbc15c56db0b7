// The map of the Holy Fire's levels, the paths between them, and the next level's rewards.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HolyFire.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/StageMap.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ResImage.h"

// Macros, because neighbouring literals are joined by the compiler: BOTTOM "Tip" becomes
// "Tab_1_1.BottomCanvas.Tip".
#define MAP "Tab_1_1."
#define BOTTOM MAP "BottomCanvas."
constexpr auto View = MAP "CanvasSub.ListBoxSub";

static const MSG_RESP_FLAME_INFO_NEW& info() { return Player_HolyFire::m_pThis->GetInfo(); }

// The list's only row holds the whole map.
void HolyFireFrame::_makeMap() {
    D_Canvas* row = Get<D_ListBox>(View)->Append();
    // The second ground picture, if the layout has one, starts where the first ends.
    if (auto* ground = row->GetControl("Bkg.bkg2")) ground->setPositionX(float(row->Get("Bkg.bkg1")->_width()));
    m_levels = row->Get<D_Canvas>("Items");
}

void HolyFireFrame::_refershTab_11() {
    const T_HolyFireHardInfo* difficulty = StaticDB::GetHolyFireDifficulty(info().difficulty);
    // Without a valid difficulty there is no map to draw, so the player goes back to the list.
    if (!difficulty) return SetTab(HolyFireTab_Difficulty);
    TextId(MAP "Times", Phrase::AttacksLeft, int(info().attacks));
    // exchange stores the new difficulty and returns the old one. Controls are found again by
    // name, and names such as "5" can occur in each difficulty, so the old ones must go or they
    // would be reused with the wrong place and numbers.
    if (std::exchange(m_shownMap, info().difficulty) != info().difficulty) m_levels->RemoveAll();
    const StageMap& map = StageMap::Get(FormatText("FlameDungen_%d", {int(info().difficulty)}));
    _refreshPaths(map, info().level);
    const D_Canvas* reached = nullptr;
    for (const T_HolyFireLevelInfo& level : difficulty->levels)
        if (const auto place = map.places.find(level.Id); place != map.places.end()) {
            const D_Canvas* node = _refreshLevel(level, place->second, info().level);
            if (level.Id == info().level) reached = node;
        }
    auto* view = Get<D_ListBox>(View);
    const float width = float(view->_width()), most = float(m_levels->_width()) - width;
    const float x = reached ? reached->getPositionX() - width / 2 : 0;
    // Centres the reached level without showing space beyond the map. With a view of 600 and a map
    // of 2000, a level at 1000 gives -700, one at 100 gives 0 and one at 1900 stops at -1400. The
    // inner max keeps the upper bound from falling below the lower when the map is narrower than
    // the view.
    view->AdjustViewOffset({-std::clamp(x, 0.f, std::max(most, 0.f)), 0});
    _refreshReward(StaticDB::GetHolyFireLevel(info().difficulty, info().level));
}

void HolyFireFrame::_refreshPaths(const StageMap& map, int level) {
    const auto* pattern = Get<D_Image>(MAP "CanvasSub.ImageLineNode");
    for (const StageMap::Path& path : map.paths)
        for (size_t i = 0; i < path.points.size(); ++i) {
            // The two ends and the point's index make the name unique, so later refreshes find the
            // dot and change only its colour.
            const std::string name = FormatText("%d_%d_%d", {path.from, path.to, i});
            auto* dot = dynamic_cast<D_Image*>(m_levels->GetControl(name));
            if (!dot) {
                dot = engine::autorelease(new D_Image(pattern->_width(), pattern->_height()));
                dot->SetSizeMode(pattern->GetSizeMode());
                dot->SetImage("ui/res/HolyFire/line.png");
                // The 46 is added before the scaling, so it is in the units of the map's points.
                dot->setPosition({GetFixedSize(int(path.points[i].x)), GetFixedSize(int(path.points[i].y) + 46)});
                m_levels->Append(dot, name);
            }
            // A path turns coloured when its first level is reached: one from level 3 is grey at 2
            // and coloured at 3.
            dot->SetGray(level < path.from);
        }
}

// Here info is the table row of one level and hides the function of that name; level is the one
// the player has reached.
D_Canvas* HolyFireFrame::_refreshLevel(const T_HolyFireLevelInfo& info, engine::Point at, int level) {
    constexpr int Blaze = 340, Large = 2;
    const std::string name = FormatText("%d", {info.Id});
    auto* node = dynamic_cast<D_Canvas*>(m_levels->GetControl(name));
    // Place, numbers and picture depend only on the table, so they are set once, when the node is
    // made.
    if (!node) {
        node = static_cast<D_Canvas*>(Get<D_Canvas>(MAP "CanvasSub.CanvasItemNode")->Clone());
        m_levels->Append(node, name);
        node->setVisible(true);
        node->setPosition({GetFixedSize(int(at.x) - 60), GetFixedSize(int(at.y) + 10)});
        node->Text("Num", "%d", info.FlameNum);
        node->Text("Name", "%d", info.Id);
        node->Visible({{"f_1", info.Type != Large}, {"f_2", info.Type == Large}});
    }
    D_Control* picture = node->Get(info.Type == Large ? "f_2" : "f_1");
    picture->SetGray(level < info.Id);
    // Stopped on each refresh, or the blaze would stay on a level the player has passed. At level
    // 4, node 4 blazes, 3 is plain and 5 is grey.
    picture->StopUIEffect();
    if (level == info.Id) picture->PlayUIEffect(Blaze);
    return node;
}

void HolyFireFrame::_refreshReward(const T_HolyFireLevelInfo* level) {
    // Without a row for the level, the tip takes the place of the rewards and the button.
    Visible({{BOTTOM "RewardCanvas", level != nullptr},
             {BOTTOM "GoBtn", level != nullptr},
             {BOTTOM "Label", level != nullptr},
             {BOTTOM "Tip", !level}});
    if (!level) return;
    Text(BOTTOM "RewardCanvas.Item0.Num", "%d", level->FlameNum);
    ForEach(BOTTOM "RewardCanvas.Item%d", 1, 3, [&](D_Canvas& cell, int n) {
        // Cell 0 holds the fires, so cell n shows reward n - 1. With two rewards, cell 3 gets null
        // and is hidden.
        _fillReward(cell, size_t(n) <= level->TaskReward.size() ? &level->TaskReward[size_t(n) - 1] : nullptr);
    });
}

// Resources are bare pictures; only an item's answers a tap.
void HolyFireFrame::_fillReward(D_Canvas& cell, const TypeResInfoBig* reward) {
    const T_ItemInfo* item = reward && reward->kind == GoodsKind::Item ? StaticDB::GetItemDBInfo(reward->id) : nullptr;
    const u16 resource = reward && !item ? RewardTypeChangeResType(reward->kind) : 0;
    // A missing reward, or one that yields neither an item nor a resource, hides the cell.
    cell.setVisible(item || resource);
    cell.Visible({{"ImgRes", resource}, {"Item", item}});
    if (resource) cell.Get<D_ResImage>("ImgRes")->SetResID(resource);
    if (item) cell.Image("Item", item->icon.data());
    if (item)
        cell.Click("Item", [this, id = reward->id] {
            SetPopFrame(ItemInfoPopFrame::m_pThis);
            ItemInfoPopFrame::m_pThis->Show(id);
        });
    // A visible cell implies a reward, since both the item and the resource need one; this guards
    // the null pointer.
    if (cell.isVisible()) cell.Text("Num", "%d", reward->amount);
}
