#pragma once
#include "Classes/Net/NetCenter/SmithyHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Smithy/EquipmentSorter.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_SmithyTaskData;

enum EquipStorageTab : int { EquipStorage_Equipment, EquipStorage_Tasks };

// The smithy: the player's equipment, and the tasks for which he sends out heroes.
class EquipStorageFrame : public FormBase2 {
  public:
    static inline Single<EquipStorageFrame> m_pThis;
    EquipStorageFrame() : FormBase2("EquipStorageFrame.xml", Frame_Centred | Frame_Mutex) {}

    using FormBase2::Show;
    void Show(EquipStorageTab tab, bool animated);
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    bool IsSmithyTaskDone() const;  // true if a task's reward can be claimed
    void Server_RespSmithyTaskInfo(MSG_RESP_BLACKSMITHSHOP_TASK_INFO* message);
    void Server_RespUpdateSmithyTaskInfo(MSG_UPDATE_BLACKSMITHSHOP_TASK_INFO* message);

  private:
    struct Task {
        BlacksmithShopTaskInfo info;
        const T_SmithyTaskData* data;
        i64 end;  // of a running task, in server time
    };
    void _initUI() override;
    void _initData() override;
    void _chooseTab(D_Control* tab);

    // ---- equipment
    void _listEquipment(bool keepOffset);
    void _fillPiece(D_Canvas& cell, int id);
    void _inspect(int id);
    void _forge(int id);

    // ---- tasks
    void _initTasks();
    void _keep(const BlacksmithShopTaskInfo& info);
    void _listTasks(bool keepOffset);
    void _fillTask(D_Canvas& cell, u8 slot);
    void _updateTask(D_Canvas& cell, u8 slot);
    void _clickTask(u8 slot);
    void _claim(const std::vector<int>& slots);
    std::vector<BlacksmithshopTaskImplementInfo> _chooseForAll() const;
    void _sendAll();
    std::vector<const T_SmithyTaskData*> _offered() const;  // tasks for which no heroes have left yet
    void _renew();
    void _showPrice();
    void _showClaimed(const std::vector<const T_SmithyTaskData*>& tasks);
    std::set<u32> _busyHeroes() const;
    std::vector<int> _slotsIn(E_SmithyTask state) const;

    EquipmentSorter m_sorter;
    D_ListBox_Binder<int> m_pieces;
    int m_forged = 0;            // the piece with which the player has left for the forge
    std::map<u8, Task> m_tasks;  // by slot
    D_ListBox_Binder<u8> m_taskList;
    bool m_renews = false;  // the player has paid for other tasks, which the server hasn't sent yet
};
