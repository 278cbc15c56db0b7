/*
 * Declares a window with one shared instance, m_pThis, that serves two views of a hero's artifact,
 * one for levels and one for stars, and keeps the hero and the view in its fields between calls.
 */
#pragma once
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Hero/HeroChooseFrame.h"

struct ArtifactData;

enum E_ArtifactUPType : int { ArtifactUp_Level, ArtifactUp_Star };

// Raises a hero's artifact by a level or by a star.
class HeroArtifactUpgradeFrame : public FormBase {
  public:
    static inline Single<HeroArtifactUpgradeFrame> m_pThis;
    HeroArtifactUpgradeFrame() : FormBase("HeroArtifactUpgradeFrame.xml", Frame_Centred) {}
    // The private using-declaration below hides the inherited Show overloads from users of this
    // class, so they must name both a hero and a view.
    virtual void Show(int hero, E_ArtifactUPType view);
    void Close(bool animated) override;
    void RefreshHeroUpgrade();
    void RefreshHeroUpStar();

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _fillLevel(const ArtifactData& artifact);
    void _fillStar(const ArtifactData& artifact);
    void _fillStars(int star, bool isNextInReach);
    void _endTwinkle();
    void _refreshItemCanvas();
    bool _hasNext() const;
    std::vector<T_ItemCustomData> _costs() const;  // of the next step; some are free
    int _chosen() const;
    void _choose();
    void _upgrade();
    const ArtifactData* _artifact() const;
    E_ArtifactType _type() const;

    HeroChooseInfo m_choice;
    E_ArtifactUPType m_view = ArtifactUp_Level;
    // Null until a hero is set, so code that may run earlier has to test it.
    Hero* m_hero = nullptr;
};
