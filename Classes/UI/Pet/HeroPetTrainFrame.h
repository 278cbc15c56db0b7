#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/PageHost.h"

class Hero;
struct T_PetInfo;

enum E_HeroPetTrain_Tab : int { PetTrain_Level, PetTrain_Skill, PetTrain_Aid, PetTrain_SkillByHeroes, PetTrain_Talent };

// The training of a pet, with a tab for each way to improve it. Pets that the player doesn't have are only described.
class HeroPetTrainFrame : public FormBase2 {
  public:
    static inline Single<HeroPetTrainFrame> m_pThis;
    HeroPetTrainFrame() : FormBase2("HeroPetTrainFrame.xml", Frame_Centred) {}
    virtual void Show(Hero* pet, E_HeroPetTrain_Tab tab, bool animated);
    virtual void Show(const T_PetInfo* info, E_HeroPetTrain_Tab tab, bool animated);
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool KeyBackClick() override { return IsEffectPlaying(); }
    void GuideShowTab(E_HeroPetTrain_Tab tab);
    Hero* GetPet() const { return m_pPet; }
    const T_PetInfo* GetPetInfo() const { return m_pPetInfo; }

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _closeClickEvt(D_Control* control) override;
    void _initData() override;
    void _open(E_HeroPetTrain_Tab tab, bool animated);
    void _markTab();
    void _refresh(bool changed);
    void _fillPet();
    void _showCurSubFrame(bool changed);
    BaseSubFrame* _choosePage() const;
    void _onClickTab(D_Control* tab);
    void _onClickButtonOtherHero(D_Control* button);
    void _playMSGEffect(u16 effect);
    bool _lacksTalent() const;

    Hero* m_pPet = nullptr;
    const T_PetInfo* m_pPetInfo = nullptr;  // shown when the player doesn't have the pet
    PageHost m_page;
    E_HeroPetTrain_Tab m_curTab = PetTrain_Level;
};
