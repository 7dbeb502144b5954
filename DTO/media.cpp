#include "DTO/families.h"
#include "DTO/records.h"

// clang-format off
#define CLASSES(X) \
    X(DTOBonjourClient) \
    X(DTOCamera) \
    X(DTOCameraControls) \
    X(DTOCameraFrame) \
    X(DTOFacebookButton) \
    X(DTOMicRecording) \
    X(DTOPhotoItem) \
    X(DTOPhotoItemControls) \
    X(DTOPhotoPage) \
    X(DTOPowerGraph) \
    X(DTORecordingItem) \
    X(DTORecordingItemWithPageSelector) \
    X(DTORecordingPage) \
    X(DTOSavePrintButton) \
    X(DTOSendEmailButton) \
    X(DTOSendPrintButton) \
    X(DTOSerialetBlockItem) \
    X(DTOSerialetItem) \
    X(DTOSerialetNavigation) \
    X(DTOSerialetNavigationItem) \
    X(DTOSerialetPage) \
    X(DTOShowLastPrintscreen) \
    X(DTOVideo) \
    X(DTOVideoContainer) \
    X(DTOVideoPage) \
    X(DTOVideoRecorder) \
    X(DTOVideoRecorderControls) \
    X(DTOVolumeButton) \
    X(DTOVolumeControl)
// clang-format on

DEFINE_FAMILY(media, CLASSES)
