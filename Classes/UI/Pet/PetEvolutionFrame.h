#pragma once
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/CountEditor.h"
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;
class D_ListBox;

// Turns small pets, or essences that replace them, into a great pet. The crystal decides which one.
class PetEvolutionFrame : public FormBase {
  public:
    static inline Single<PetEvolutionFrame> m_pThis;
    PetEvolutionFrame() : FormBase("PetEvolution.xml", Frame_Centred) {}
    void Show() override;
    void Close(bool animated) override;
    void ClearData();  // forgets the chosen pets and the result
    // several evolutions at once: PetEvolutionGetFrame shows the results
    bool IsOneKeyRequest() const { return m_isOneKeyRequest; }
    void RespSuperPetExchange(const MSG_RESP_SUPER_PET_EXCHANGE* message);
    void ShowOneKeyPop();  // opens the pop-up for several evolutions again
    void ShowGuild(int step);

  private:
    using FormBase::Show;
    enum E_View { View_Evolution, View_Result };
    enum PetEvolutionPopTab : int { Pop_Material, Pop_Crystals, Pop_Pets, Pop_Count };
    enum E_Material { Material_None, Material_Pet, Material_Essence };
    struct Choice {
        E_Material material = Material_None;
        u16 pet = 0;
        u16 crystal = 0;
    };
    void _initUI() override;
    void _initData() override;
    void _setText() override;

    // ---- the two views
    void _updateUI();
    void _updateEvolutionUI();
    void _updatePetRewardUI();
    void _evolve();
    void _evolveMany();
    void RequestSuperPetEx(int count);
    void _viewPet();
    std::vector<T_ItemCustomData> _costs() const;  // price of one evolution: the potion, the material, the crystal
    void _dropWhatIsGone();

    // ---- the pop-up
    void _initPopUI();
    void _refreshPopByTab(PetEvolutionPopTab tab);
    void _hidePopUI();
    void _updatePopChooseOption();
    void _updatePopChoosePet();
    void _updatePopChooseCrystal();
    void _placeWatch(D_Canvas& row);
    void _updatePopOneKey();
    void _chooseEssence();
    void _choosePetOption();
    void _confirm();
    int _mostAtOnce() const;

    E_View m_view = View_Evolution;
    float m_watchX = 0;         // the layout's place of the button that shows the new pet
    Choice m_choice, m_picked;  // m_picked: chosen in the pop-up, not confirmed yet
    MSG_RESP_SUPER_PET_EXCHANGE m_lastExchange{};
    PetEvolutionPopTab m_popTab = Pop_Material;
    CountEditor m_count;
    bool m_isOneKeyRequest = false;
};
