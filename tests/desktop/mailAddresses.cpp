#include "platform/android/PMJniHelper.h"
#include "tests/platform/JavaTest.h"

using namespace pagemoor;

namespace {

using MailAddresses = JavaTest;

TEST_F(MailAddresses, ContainOnlyRecipientsAndTexts) {
    const struct {
        const char *asked, *sent;
    } addresses[] = {
        {"mailto:ann@example.org", "mailto:ann@example.org"},
        {"MAILTO:ann@example.org,bo@example.org?Subject=How are you?&cc=kit@example.org",
         "mailto:ann@example.org,bo@example.org?Subject=How%20are%20you%3F&cc=kit@example.org"},
        {"mailto:?body=100% a%2Bb&subject=50%25+1", "mailto:?body=100%25%20a%2Bb&subject=50%25%2B1"},
        {"mailto:ann@example.org?attach=/diary.txt&subject=&body=x", "mailto:ann@example.org?body=x"},
        // Some systems pass the address to the mail program through a script, which interprets quotes and
        // escape sequences. An address must not be able to attach files in this way.
        {"mailto:ann@example.org',attachment='/diary.txt",
         "mailto:ann@example.org,attachment%3D%2Fdiary.txt"},
        {"mailto:a?subject=b,attachment='/diary.txt'",
         "mailto:a?subject=b%2Cattachment%3D%27%2Fdiary.txt%27"},
        {"mailto:a\\nattach=/diary.txt?body=b\\nattach=/diary.txt\n",
         "mailto:anattach%3D%2Fdiary.txt?body=b%5Cnattach%3D%2Fdiary.txt%0A"},
    };
    JNIEnv* env = PMJniHelper::getJNIEnv();
    jclass mail = env->FindClass("org/pagemoor/desktop/Mail");
    jmethodID address = env->GetStaticMethodID(mail, "address", "(Ljava/lang/String;)Ljava/lang/String;");
    for (const auto& [asked, sent] : addresses) {
        auto cleaned = env->CallStaticObjectMethod(mail, address, PMJniHelper::toJava(env, asked));
        EXPECT_EQ(PMJniHelper::fromJava(env, static_cast<jstring>(cleaned)), sent);
    }
}

} // namespace
