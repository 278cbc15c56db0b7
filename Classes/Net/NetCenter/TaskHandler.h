#pragma once

void RequesCompleteActiveTask(int task);  // one that only the client sees done
