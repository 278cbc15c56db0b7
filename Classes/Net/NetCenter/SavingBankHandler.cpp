/*
 * Sends the request to collect from a saving bank, with the activity cut to one byte, and hands
 * four bank messages to ActivityExSavingBankSubFrame.
 */
#include "Classes/Net/NetCenter/SavingBankHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Pages/ActivityExSavingBankSubFrame.h"

void RequestAcSavingBankGain(int activity) { send(MSG_REQUEST_ACSAVINGBANKGAIN{.activity = u8(activity)}); }

RESP(6083, AcSavingBankInfo, ActivityExSavingBankSubFrame);
RESP(6085, AcSavingBankGain, ActivityExSavingBankSubFrame);
RESP(6087, AcSavingBankUpdateStatus, ActivityExSavingBankSubFrame);
RESP(6105, AcSavingBankRewardInfo, ActivityExSavingBankSubFrame);
