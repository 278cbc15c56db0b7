/*
 * Runs a sort button and a menu over a list of equipment. The menu's one number has two meanings:
 * under the quality key it's a quality, with 0 for all, and under the other keys it's a direction.
 * The button changes the key, which gives the menu new values, while a choice in the menu changes
 * only the number; both then call `changed`, so that the owner can apply Shows and GetOrder again.
 */
#include "Classes/UI/Smithy/EquipmentSorter.h"

#include "Classes/DBC/StaticDB_EquipBase.h"

// The tags count from the highest quality, 5, down; the last lies in another folder.
std::string EquipmentSorter::_pictureOf(int value) const {
    // The columns follow Falling and Rising, 0 and 1, so the menu's value is the index.
    constexpr const char* Orders[][2] = {{"Stars_fall", "Stars_rose"}, {"lv_fall", "lv_rose"}};
    if (m_key != EquipSort_Quality)
        return FormatText("ui/res/HeroNew/%s.png", {Orders[m_key - EquipSort_Stars][value]});
    if (!value) return m_all;
    return FormatText(value > 1 ? "ui/res/herotag/herotag_%d.png" : "ui/res/HeroNew/herotag_%d.png", {6 - value});
}

// Has to run before Reset and SetVisible, which use m_screen. The handlers hold `this`, so the
// sorter must not move afterwards, and `all` is kept as a pointer, so its text must outlive the
// sorter.
void EquipmentSorter::Bind(D_Paths& screen, D_ListBox* list, std::function<void()> changed, const char* all) {
    m_screen = &screen;
    m_all = all;
    m_menu.Bind(
        screen, {"#BtnScreen", "#CanvasScreen", "#ScreenBG", "ImgBg"}, list,
        [this](D_Canvas& place, int value) {
            place.Visible("ImgSel");
            place.Image("ImgSel", _pictureOf(value));
            place.HideLeftovers({"LabelSel"});
        },
        [this, changed](int value) {
            m_menu.Set(value);
            changed();
            return true;
        });
    screen.Click("#BtnSwitch", [this, changed] {
        // After the level key the remainder is 0, which starts the round again.
        _take(E_EquipBaseFrameSort((m_key + 1) % (EquipSort_Level + 1)));
        changed();
    });
}

void EquipmentSorter::_take(E_EquipBaseFrameSort key) {
    constexpr const char* Pictures[] = {"ui/res/EquipBase/a_5.png", "ui/res/common/star01.png",
                                        "ui/res/soldier/Lv1.png"};
    m_key = key;
    if (m_screen->GetControl("#BtnSwitch.Image")) m_screen->Image("#BtnSwitch.Image", Pictures[key]);
    std::vector<int> values{Falling, Rising};
    if (key == EquipSort_Quality) {  // all qualities, the best first
        values = {0};
        for (int quality = StaticDB::GetTopEquipQuality(); quality > 0; --quality) values.push_back(quality);
    }
    m_menu.Offer(std::move(values));
}

void EquipmentSorter::SetVisible(bool visible) {
    m_screen->Visible({{"#BtnSwitch", visible}, {"#BtnScreen", visible}});
    if (!visible) m_menu.Open(false);
}

bool EquipmentSorter::Shows(const EquipmentDataInfo& piece) const {
    // Under stars or level the value is a direction and must not filter. Under quality, 0 lets
    // every piece pass and 4 only those of quality 4.
    return m_key != EquipSort_Quality || !m_menu.Get() || piece.info->EquipQuality == m_menu.Get();
}
