#include "Classes/Net/NetCenter/SavingBankHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/ActivityExSavingBankSubFrame.h"

RESP(6105, AcSavingBankRewardInfo, ActivityExSavingBankSubFrame);
