#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// Stores and uploads battle videos.
class VideoFileManager {
  public:
    static inline Single<VideoFileManager> m_pThis;
    void RequestUpload(const std::string&) { Unbuilt("VideoFileManager::RequestUpload"); }
    void RequestBreakoff() { Unbuilt("VideoFileManager::RequestBreakoff"); }  // of the video that is being loaded
    void RequestReupload() { Unbuilt("VideoFileManager::RequestReupload"); }
};
