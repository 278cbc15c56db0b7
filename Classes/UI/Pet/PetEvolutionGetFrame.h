/*
 * Declares the window that holds one batch of evolution results in m_results from Show until
 * Close, with its methods addressing a result and its cell by index.
 */
#pragma once
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase2.h"

class D_Canvas;

union MSG_RESP_SUPER_PET_EXCHANGE;

// The results of several evolutions at once.
class PetEvolutionGetFrame : public FormBase2 {
  public:
    static inline Single<PetEvolutionGetFrame> m_pThis;
    PetEvolutionGetFrame() : FormBase2("PetEvolutionGetFrame.xml", Frame_Centred) {}
    // The Show of the base is private here, so other code opens the window with a message to fill
    // it.
    virtual void Show(const MSG_RESP_SUPER_PET_EXCHANGE* message);
    void Close(bool animated) override;

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _refreshItem(D_Canvas& cell, size_t index);
    void _flyGameItem(D_Canvas& cell, size_t index);
    void _playEffect(D_Canvas& cell, size_t index);
    void _showButtons(bool show);

    std::vector<T_ItemCustomData> m_results;  // items first
};
