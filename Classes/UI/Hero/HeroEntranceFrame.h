#pragma once
#include "Classes/UI/Hero/EntranceFrame.h"

enum HeroEntranceTab : int {  // the numbers are the ids of the tabs' texts
    Entrance_Heroes = 60123,
    Entrance_Relics = 175101,
    Entrance_Pets = 10023,
    Entrance_SoulArms = 117708,
    Entrance_Fate = 123011,
    Entrance_Training = 58,
};

enum TrainTab : int { Train_Heroes = 1, Train_PetEggs = 2, Train_Soldiers = 3 };

// The hall of heroes: every feature about heroes is a tab. Its pages are HostPages of a HeroEntranceTab, those of the
// training tab HostPages of a TrainTab.
class HeroEntranceFrame : public EntranceFrame {
  public:
    static inline Single<HeroEntranceFrame> m_pThis;
    HeroEntranceFrame() : EntranceFrame(Frame_Centred | Frame_Mutex) {}
    virtual void Show(HeroEntranceTab tab, TrainTab page);
    void ShowTrain(TrainTab page);

    D_Control* GetGuideCanvas(int tab);

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _showTab(HeroEntranceTab tab, bool refresh);
    void _embed(BaseSubFrame* page, bool refresh);
    void _plus();

    HeroEntranceTab m_tab = Entrance_Heroes;
    TrainTab m_train = Train_Soldiers;       // the page that the training tab opens
    TrainTab m_shownTrain = Train_Soldiers;  // the page that the player has chosen since
};
