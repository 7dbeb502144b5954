#pragma once

#include "DTO/text/DTOTextWithNarration.h"
#include "DTO/util/PMEventController.h"
#include "Viewer/book/Book.h"
#include "Viewer/item/ContainerMute.h"
#include "Viewer/text/Text.h"
#include "Viewer/text/TextWordWithNarration.h"
#include "utility/Clock.h"
#include "utility/Stopwatch.h"

#include <map>

namespace pagemoor {

/// A text that is read aloud. It plays a sound, and highlights each word at its time. After the reading, or
/// after the time in "Word Wait Per Time", a word plays its own sound when it is touched.
///
/// The reader of the book can choose the narration of the book, silence, or a recording of his or her own
/// voice. Words are highlighted only with the narration of the book, because there are no times for the words
/// of a recording. If the recording is missing, the text is read in silence.
class TextWithNarration : public Text, public PMEventListener {
public:
    TextWithNarration(Page& page, Ptr<DTOTextWithNarration> record, ENarration mode);
    static Ptr<TextWithNarration> textWithDTO(Page& page, Ptr<DTOTextWithNarration> record, ENarration mode) {
        return createText<TextWithNarration>(page, std::move(record), mode);
    }

    /// Called when `bookAction`, an action of the book, starts to read the text. The engine action
    /// `engineAction` performs the reading. It is stopped by `stopReading`, or when the same `bookAction`
    /// starts again.
    void registerReading(const Action& bookAction, const Ptr<engine::Action>& engineAction);
    void startReading();
    /// Stops the reading. If `finished` is true, the text counts as read, so that words play their sound when
    /// they are touched.
    void stopReading(bool finished = true);
    /// Highlights a word. If it is the last word, the reading ends.
    void readWord(int index);

    int getNarratedWordsSize() const { return int(narratedWords.size()); }
    /// Returns whether "Words Time Length" contains one start time for each word. If not, the text cannot be
    /// read aloud, and an error is logged for the book authors.
    bool hasStartTimeForEachWord() const;
    /// Returns how long a complete reading takes, in seconds.
    float estimateDuration() const;
    /// Returns how long the current reading still takes, in seconds.
    float getTimeLeft() const { return duration - getElapsedTime(); }
    bool hasFinishedNarration() const { return finishedWordCount >= getNarratedWordsSize(); }
    /// Returns whether the time in "Word Wait Per Time" has passed.
    bool timeHasEnded() const;
    /// Returns whether words play their sound when they are touched.
    bool playsTouchedWords() const {
        return secondsUntilWordSounds == -1 ? hasFinishedNarration() : timeHasEnded();
    }
    /// Returns the position of a highlight relative to its word.
    Point getHighlightOffset() const { return highlightOffset; }

    void updateText(const std::string& text) override;
    void update(float dt) override;
    void pause() override;
    void resume() override;
    void onExit() override;
    void onApplicationDidEnterBackground() override;
    void onApplicationDidEnterForeground() override;

protected:
    void initWithDTO() override;
    Ptr<Word> createTextWord(const FontByWord& word) override;

private:
    enum class State { NotStarted, Reading, Paused, Over };

    void initWordSettings(const DTOTextWithNarration& record);
    /// Returns the path of the sound that is played while the text is read. Returns an empty text if there is
    /// no sound. The result can change when the reader records a new voice.
    std::string findNarrationFile() const;
    void finishReading();
    void stopSound() const;
    float getElapsedTime() const { return float(stopwatch.getTime()) / 1e6f; }

    static const TextWithNarration* lastPlayingText; ///< the text whose narration was started last, or null

    const ENarration mode;
    const std::string loadedFile; ///< the sound that is loaded until the text leaves the page
    const std::string finishActionId;
    /// When this time has passed since the creation of the text, words play their sound when they are
    /// touched. If the value is -1, they only do this after the reading.
    const float secondsUntilWordSounds;
    const std::int64_t creationTime;
    const Point highlightOffset;
    const Floats wordStartTimes;

    /// The sounds and fonts of words that have no settings of their own.
    TextWordWithNarration::WordSettings defaultSettings;
    /// The settings of single words. Each key is the position of a word in the text. The first word has the
    /// position 1, and blanks and dashes between the words count too.
    std::map<int, TextWordWithNarration::WordSettings> wordSettings;

    /// The words that are read aloud, without the blanks and dashes between them.
    std::vector<Ptr<Word>> narratedWords;
    std::vector<bool> wordsRead;
    /// During a reading, this number is 0. After a complete reading, it is the number of `narratedWords`. The
    /// initial value is 1. Therefore the word of a text with a single word plays its sound on touch even
    /// before the first reading.
    int finishedWordCount = 1;
    /// The time in seconds after which the next action of a sequence begins. Compatibility: if a text has a
    /// "Narration File Path" but no words, this time is 1 second, even if the sound is longer.
    float duration = 0;
    /// The time in seconds after which the reading ends at the latest. If a text has no words, this is the
    /// end of its sound. Otherwise it is the same as `duration`.
    float end = 0;
    State state = State::NotStarted;
    std::map<const Action*, WeakPtr<engine::Action>> readingsByBookAction;
    ContainerMute containerMute; ///< mutes the reading when the popup or tool bar around the text closes
    /// Measures the time since the reading began. The sum of all `dt` would be too short after a long frame,
    /// because `dt` is limited, but the sound continues.
    kiv::util::Stopwatch stopwatch{kiv::util::Clock::microseconds};
};

} // namespace pagemoor
