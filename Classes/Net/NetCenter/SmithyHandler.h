#pragma once

void RequSmithyTaskInfo();
