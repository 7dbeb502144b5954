#pragma once

#include "DTO/media/DTOMicRecording.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/control/SimpleButton.h"
#include "Viewer/media/SoundRecorder.h"
#include "Viewer/plain/ItemGroup.h"
#include "Viewer/popup/IPopupItem.h"
#include "Viewer/window/PowerGraph.h"

namespace pagemoor {

/// The buttons with which the reader records his voice and hears it, and how loud it is. Its owner says into
/// which file; until then nothing happens.
class MicRecording : public ItemGroup, public IPopupItem, public PMEventListener {
public:
    MicRecording(Page& page, Ptr<DTOMicRecording> dto);
    ~MicRecording() override;

    /// What is heard before something is recorded may lie in another file.
    void prepareToRecordAtFile(const std::string& fileName, const std::string& lastRecording = {});
    void prepareToRecordPage(int pageIndex);
    static bool hasAlreadyRecorded(const std::string& fileName);
    bool isRecording() const { return recorder && recorder->isRecording(); }

    // --- The buttons
    void callbackRecordAndStop();
    void callbackPlay();

    void update(float dt) override;
    void onApplicationDidEnterBackground() override;
    void onPopupClose() override { stopIfRecording(); }

private:
    void stopIfRecording();
    void resetPowerGraph();
    /// All texts, and what is being recorded, also here: that is kept.
    void silenceOthers();

    Ptr<SimpleButton> stopButton;
    Ptr<PowerGraph> powerGraph;
    std::unique_ptr<SoundRecorder> recorder;
    int frame = 0;
};

} // namespace pagemoor
