#pragma once
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/UI/Common/BaseFrame.h"

class Hero;

enum E_ArtifactTipType : int { ArtifactTip_Draws, ArtifactTip_Confirm, ArtifactTip_Levels, ArtifactTip_Stars };

// Tells about artifacts: what can be drawn, all levels, all stars. It also asks before attributes are drawn.
class HeroArtifactTipFrame : public BaseFrame {
  public:
    static inline Single<HeroArtifactTipFrame> m_pThis;
    HeroArtifactTipFrame() : BaseFrame("HeroArtifactTipFrame.xml", Frame_Centred) {}
    virtual void Show(Hero* hero, E_ArtifactTipType tip);

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _fillDraws();
    void _fillConfirm();
    void _fillLevels();
    void _fillStars();
    void _confirm();

    Hero* m_hero = nullptr;
    E_ArtifactTipType m_tip = ArtifactTip_Draws;
    E_ArtifactType m_type = Artifact_Red;
    bool m_isPerfect = false;  // a new draw would replace a perfect attribute
};
