#pragma once
#include "Classes/UI/Common/FormBase.h"

// Asks a new player for his name, or sells a new name.
class CreateRoleFrame : public FormBase {
  public:
    static inline Single<CreateRoleFrame> m_pThis;
    CreateRoleFrame() : FormBase("createRoleNew.xml") {}
    using FormBase::Show;
    void Show() override { Show(nullptr); }
    void Show(FormBase* owner);  // owner: opens again afterwards
    void ShowAgain() { Show(m_owner); }
    void UpadatePlayerName();  // call after Show to sell a new name
    void SetName(const std::string& name);
    void ReqChangeName(const std::string& name);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _clickEvt();

    FormBase* m_owner = nullptr;
    bool m_renames = false;
};
