#include "localdata/UserLocalData.h"
