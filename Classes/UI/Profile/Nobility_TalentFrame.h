#pragma once
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/UI/Common/BaseFrame.h"

struct PlayerResInfo;

// A talent of nobility, with its effects. The next one can be bought here.
class Nobility_TalentFrame : public BaseFrame {
  public:
    static inline Single<Nobility_TalentFrame> m_pThis;
    Nobility_TalentFrame() : BaseFrame("Nobility_TalentNew.xml", Frame_Centred) {}
    // Shows the talent of this level. With tellsAlone, `id` is a resource, which can't be bought.
    void ShowNobilityTalent(int id, E_NobilityType nobility, bool tellsAlone);

  private:
    void _initUI() override;
    void _setText() override;
    void _showTalent(const T_NobilityTalentAdd& talent);
    void _explain(const T_NobilityTalentAdd* talent, const PlayerResInfo& info);
    void _showPrice(const T_NobilityTalentAdd& talent);
    void _buy();

    E_NobilityType m_nobility = Nobility_Ordinary;
    const T_NobilityTalentAdd* m_offered = nullptr;
};
