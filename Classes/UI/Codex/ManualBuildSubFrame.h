#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_BuildSkinInfo;
struct T_BuildSkinTypeInfo;
struct T_SkillInfo;

// The codex's page of building looks, series by series, and the skills for collecting a series.
class ManualBuildSubFrame : public BaseSubFrame {
  public:
    static inline Single<ManualBuildSubFrame> m_pThis;
    ManualBuildSubFrame() : BaseSubFrame("ManualBuildSubFrame.xml") {}
    void Close(bool animated) override;
    using BaseSubFrame::Refresh;
    void Refresh(bool) override;
    void SetCurMarkID(int mark);
    const std::vector<const T_BuildSkinInfo*>& GetSkins() const { return m_skins.GetItems(); }  // as the page has them

  private:
    void _initUI() override;
    void _initData() override;
    void _fillType(D_Canvas& cell, const T_BuildSkinTypeInfo* type);
    bool _openType(const T_BuildSkinTypeInfo* type);
    void _fillSkin(D_Canvas& cell, const T_BuildSkinInfo* skin);
    void _refreshSkills();
    void _fillSkill(int place, const T_SkillInfo* skill, bool isReached);
    void _selectSkill(int place);

    D_ListBox_Binder<const T_BuildSkinTypeInfo*> m_types;
    D_ListBox_Binder<const T_BuildSkinInfo*> m_skins;
    int m_mark = 0;
    std::array<const T_SkillInfo*, 2> m_skills{};
    int m_read = -1;  // the skill that the player reads; -1: the active one
};
