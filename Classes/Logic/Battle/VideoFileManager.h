#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Ref.h"

struct CurlResponse;

// Who asked for a replay, and is told when the replay can't be shown or is over.
enum E_VideoKind : u8 { Video_Racing, Video_Mail, Video_GuildDefence, Video_HolyFire };

// Keeps battle videos on the device, and exchanges them with the video service: "UP" holds recorded videos until
// they have been uploaded, "DOWN" holds videos that were downloaded to be watched.
class VideoFileManager : public engine::Ref {
  public:
    static inline Single<VideoFileManager> m_pThis;
    VideoFileManager();

    // ---- writing: the name, the head, then parts of the battle; each part opens and closes the file
    void SetVideoName(int state, i64 id);
    void RequestSaveFileHead(u8 mode);
    bool RequestOpenVideo();
    void RequestSaveVideo(const void* bytes, u8 tag, u16 length);  // length 0: the usual length of the tag's record
    void RequestSaveGuildDefendMsg(const void* bytes, u16 length);
    void RequestCloseVideo();

    // ---- the service
    void RequestZipFile();  // packs the written video, and uploads it
    void RequestUpload(const std::string& name);
    void RequestReupload();  // called about once a second
    void RequestDownload(u32 id, E_VideoKind kind);
    void RequestBreakoff() { m_wanted = 0; }
    // false: the download is already under way
    bool TaskRequest(const std::string& name) { return m_downloads.insert(name).second; }
    void TaskCompleted(const std::string& name) { m_downloads.erase(name); }

    // ---- reading
    bool RequestUnZipFile(const std::string& name);
    bool RequestReadVideo(const std::string& name);
    void ReplayBack(int result);  // 0: the replay was seen; 1: it can't be shown

    const std::string& GetDownPath();
    static void CleanFolder(const std::string& folder, bool all);

  private:
    struct File {
        void operator()(FILE* file) const { fclose(file); }
    };
    bool RequestDownload(const std::string& name);
    bool RequestReadGuildDefendMsg(const std::string& path);
    bool _read(FILE* file, u8& mode);
    void _uploadComplete(CurlResponse& response);
    void _downloadComplete(CurlResponse& response);
    std::string _wantedName() const;

    std::string m_name;  // the video that is being written, in the writable folder
    std::string m_downPath;
    std::unique_ptr<FILE, File> m_file;
    u32 m_wanted = 0;  // the replay that was asked for last
    E_VideoKind m_kind = Video_Racing;
    std::set<std::string> m_downloads;      // under way
    std::map<std::string, u32> m_failures;  // failed uploads, by file
    std::deque<std::string> m_retries;
    u8 m_retryClock = 0;
};
