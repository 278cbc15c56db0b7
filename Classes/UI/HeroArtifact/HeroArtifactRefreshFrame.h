#pragma once
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/UI/Common/FormBase.h"

class Hero;
struct ArtifactAttrInfo;
struct ArtifactData;

// When automatic drawing stops; the values are the ids of the conditions' texts, too.
enum ArtifactCondition : int {
    ArtifactCondition_None = -1,
    ArtifactCondition_Better = 2504,  // more of the attribute than the artifact has
    ArtifactCondition_Twice = 2505,
    ArtifactCondition_Thrice = 2506,
};

// An artifact's new attributes, drawn for starlight. The player takes what was drawn, or draws again.
class HeroArtifactRefreshFrame : public FormBase {
  public:
    static inline Single<HeroArtifactRefreshFrame> m_pThis;
    HeroArtifactRefreshFrame() : FormBase("HeroArtifactRefreshFrame.xml", Frame_Centred) {}
    virtual void Show(int hero);
    void Close(bool animated) override;
    void RefreshArtifactCanvas(bool answered);
    void RequestRefresh();
    void SelCallBack(int value, bool isAttribute);
    bool IsAutomatic() const { return m_isAutomatic; }
    int GetHeldPercent() const;  // the sum of the chosen attribute over all places

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control*) override;
    void _stopRun();  // ends automatic drawing
    void _btnRefreshTip();
    void _refresh();
    void _showPrice(int credit);
    void _setArtifactData(const char* canvas, std::span<const ArtifactAttrInfo> attributes);
    void _automaticRefrsh();
    bool _checkStop();
    bool _isReached() const;
    const ArtifactData* _artifact() const;
    bool _hasChosen() const { return m_attribute >= 0 && m_condition != ArtifactCondition_None; }

    Hero* m_hero = nullptr;
    E_ArtifactType m_type = Artifact_None;
    bool m_isAutomatic = false, m_isRunning = false;
    int m_attribute = -1;
    ArtifactCondition m_condition = ArtifactCondition_None;
};
