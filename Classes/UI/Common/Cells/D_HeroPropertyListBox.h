#pragma once
#include "Classes/Logic/Hero/Hero.h"
#include "uitoolkit/D_Custom.h"

// A row of the list: an attribute's present value, and its gain or its next value.
struct T_HeroProperty {
    static constexpr i32 None = -1, Maximum = INT32_MAX;
    static constexpr Hero_Attr NoIcon{255};
    Hero_Attr attr = NoIcon;
    i32 value = 0;    // below 0: hidden
    i32 add = 0;      // shown as "+N"
    i32 next = None;  // Maximum: the attribute can't grow any more
    std::string prefix{}, suffix{};
};

struct T_HeroPropertyEx : T_HeroProperty {
    i32 tipTextId = 0;
    std::string icon{};
};

struct T_BuildProperty {
    i32 tipTextId = 0;
    std::string valueText{}, nextText{}, icon{};
};

struct PropertyLook {
    bool hideCurrent = false;
    bool showArrow = true;
    int stripeParity = 0;  // which rows have a background: 0 the first, third, ..., 1 the others, 2 none
    bool resize = false;   // the list becomes as high as its rows
};

// The attributes of a hero, a pet, a building or a piece of equipment, one below the other.
class D_HeroPropertyListBox : public D_Custom {
  public:
    enum TextKind { Text_Value, Text_Next, Text_Add };
    using Callback = std::function<void(D_Canvas& row, const T_HeroProperty& data, TextKind kind)>;

    using D_Custom::D_Custom;
    void SetCallback(Callback callback) { m_callback = std::move(callback); }  // called after each text of a row is set

    void SetDatas(const std::vector<T_HeroProperty>& rows, const PropertyLook& look = {});
    void SetExDatas(const std::vector<T_HeroPropertyEx>& rows, const PropertyLook& look = {});
    void SetBuildDatas(const std::vector<T_BuildProperty>& rows, const PropertyLook& look = {});
    void RefreshCellData(int index, const T_BuildProperty& row);

    // ---- rows for a hero. separateBonus: bonuses stand apart from the hero's own value.
    static T_HeroProperty CreateHeroProperty(Hero* hero, Hero_Attr attribute, bool separateBonus);
    void SetDatas(const std::vector<Hero_Attr>& attributes, Hero* hero, bool separateBonus,
                  const PropertyLook& look = {});
    void SetDatas(Hero* hero, bool separateBonus, const PropertyLook& look = {});
    // The level itself comes first when `first` is Attr_LevelIcon.
    void SetLevelChangeDatas(Hero* hero, int levels, Hero_Attr first, int stripeParity);
    void SetTopLevelChangeDatas(Hero* hero, int stripeParity);

    void PlayUpgradeEffect();  // on the rows with an arrow
    void RemoveUpgradeEffect();
    void setContentSize(engine::Size size) override;

  private:
    void _build(size_t count, const PropertyLook& look, const std::function<void(D_Canvas& row, int index)>& fill);
    std::vector<D_Canvas*> _rows();
    void _fill(D_Canvas& row, const T_HeroProperty& data);
    void _fillText(D_Canvas& row, const T_BuildProperty& data);
    void _fillValue(D_Canvas& row, const std::string& text);
    void _fillNext(D_Canvas& row, const std::string& text, bool isAlone);
    void _tell(D_Canvas& row, const T_HeroProperty& data, TextKind kind);

    PropertyLook m_look;
    Callback m_callback;
};
