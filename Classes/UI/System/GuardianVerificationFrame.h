#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Agreements for editions that need the consent of minors' guardians: while the game loads, until the player has told
// whether he needs one, and in the city after a change of the agreements.
class GuardianVerificationFrame : public FormBase2 {
  public:
    static inline Single<GuardianVerificationFrame> m_pThis;
    GuardianVerificationFrame() : FormBase2("GuardianVerificationFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase2::Show;
    void Show(bool animated) override;  // opens in the city
    void Close(bool animated) override;
    bool checkShow();  // called while the game loads; false: the loading has to wait
    // Called by the platform: whether there is something to verify, whether a guardian has agreed, and whether all is
    // done.
    void setGuardianVerification(bool required, bool agreed, bool finished);

  private:
    enum E_Choice { Choice_None, Choice_Adult, Choice_Minor };
    void _initUI() override;
    void _initData() override;
    void _choose(E_Choice choice);
    void _tick(std::initializer_list<int> agreements, bool agreed);
    bool _agreedToAll() const { return std::ranges::count(m_agreed, true) == int(m_agreed.size()); }
    void _refreshAllAgreementState();
    void _confirm();
    void _submit();

    bool m_isRequired = false, m_hasGuardian = false, m_isFinished = false, m_inCity = false;
    E_Choice m_choice = Choice_None;
    std::array<bool, 3> m_agreed{};
};
