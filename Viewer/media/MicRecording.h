#pragma once

#include "DTO/media/DTOMicRecording.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/control/SimpleButton.h"
#include "Viewer/media/SoundRecorder.h"
#include "Viewer/plain/ItemGroup.h"
#include "Viewer/popup/IPopupItem.h"
#include "Viewer/window/PowerGraph.h"

namespace pagemoor {

/// The buttons with which readers record their voice and play the recording, and a meter for the volume. The
/// buttons have no effect until `prepareToRecordAtFile` or `prepareToRecordPage` has set a file.
class MicRecording : public ItemGroup, public IPopupItem, public PMEventListener {
public:
    MicRecording(Page& page, Ptr<DTOMicRecording> record);
    ~MicRecording() override;

    /// Sets the file for the next recording. Until there is a new recording, the play button plays
    /// `lastRecording`.
    void prepareToRecordAtFile(const std::string& fileName, const std::string& lastRecording = {});
    void prepareToRecordPage(int pageIndex);
    static bool hasAlreadyRecorded(const std::string& fileName);
    bool isRecording() const { return recorder && recorder->isRecording(); }

    // --- Callbacks of the buttons
    void callbackRecordAndStop();
    void callbackPlay();

    void update(float dt) override;
    void onApplicationDidEnterBackground() override;
    void onPopupClose() override { stopIfRecording(); }

private:
    void stopIfRecording();
    void resetPowerGraph();
    /// Stops the narration of all texts on the page and any running recording, even a recording of this item.
    /// The recorded sound is kept.
    void stopNarrationAndRecording();

    Ptr<SimpleButton> stopButton;
    Ptr<PowerGraph> powerGraph;
    std::unique_ptr<SoundRecorder> recorder;
    int screenFrameCount = 0;
};

} // namespace pagemoor
