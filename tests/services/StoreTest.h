/*
 * Simulates a store on disk for tests of the catalogue, purchase, download and badge services. The
 * fixture writes a product list, prices and packages into the data folder and registers itself as
 * the running book. A test then calls a service and uses `waitForEvent`, which runs frames until
 * `EventRecorder` has noted the wanted event as a line of text. `ResponseRecorder` does the same
 * for a single request that answers its own receiver.
 */
#pragma once

#include "engine/scene/Director.h"
#include "services/catalogue/PMRequestController.h"
#include "services/download/PMDownloadController.h"
#include "services/purchase/InAppPurchaseEventController.h"
#include "services/shared/IWSResponse.h"
#include "services/shared/RunningBook.h"
#include "tests/platform/JavaTest.h"

using namespace pagemoor;

/// Records the events of all services as lines of text.
struct EventRecorder : PMRequestListener, PMDownloadListener, InAppPurchaseEventListener {
    // `std::to_string` writes six decimals, so 1.99 becomes "1.990000" and its first four
    // characters are "1.99". A price of 10 or more would lose a decimal: 12.99 would read "12.9".
    void onPriceSuccesfullyRequestedFromStore(const std::string& sku, float price) override {
        add("price " + sku + ' ' + std::to_string(price).substr(0, 4));
    }
    void onInAppPurchaseSuccesfullyRequested(const std::string& sku, float price) override {
        add("sold for " + sku + ' ' + std::to_string(price).substr(0, 4));
    }
    // Two products give a line such as "fresh p-fox p-owl". The first word lets a test wait for
    // the list without knowing its products.
    void onSingleProductListRequestSuccess(const BSProducts& products, bool fromCache) override {
        std::string line = fromCache ? "cached" : "fresh";
        for (const auto& product : products) line += ' ' + product->productId;
        add(line);
    }
    void onSingleProductListRequestFail(const std::string& message, bool) override {
        add("no list " + message);
    }
    void onProductDetailsRequestSuccess(const Ptr<DTOProductDetails>& details) override {
        add("details " + details->title + ", " + details->screenshotsFolder);
    }
    void onProductDetailsRequestFail(const std::string& message) override { add("no details " + message); }
    void onAppVersionValidated(bool valid) override { add(valid ? "valid" : "too old"); }
    // The cast drops the fraction and with it the six decimals that a double would get in the
    // text.
    void onDownloadSizeKnown(const std::string& id, double size) override {
        add("size " + id + ' ' + std::to_string(long(size)));
    }
    void onDownloadFinished(const DTOProgress& progress) override {
        add("finished " + progress.download->downloadId);
    }
    void onDownloadError(const DTOProgress& progress) override {
        add("failed " + progress.download->downloadId);
    }
    void onDownloadListError(const std::string& id) override { add("not listed " + id); }
    void onTimeout(const std::string& id) override { add("silent " + id); }
    void onProductListChanged() override { add("changed"); }

    void add(std::string line) { lines.push_back(std::move(line)); }
    // The lines are in the order of the events. `waitForEvent` takes them all out.
    std::vector<std::string> lines;
};

/// A receiver of service responses, which records them in `responses`. A test may delete the receiver before
/// the response arrives.
struct ResponseRecorder : kiv::util::IPtr, IWSResponse {
    // The text belongs to the test and must outlive the receiver, so it can still be checked after
    // the receiver is deleted.
    explicit ResponseRecorder(std::string& answer) : responses(answer) {}
    using IWSResponse::onSuccess;
    // This override would hide the other overloads of `onSuccess` without the `using` line above
    // it.
    void onSuccess() override { responses += "yes;"; }
    // Answers are appended, each ending in a semicolon, so a second answer to the same request
    // would show up as well.
    void onFailure(const std::string& title, const std::string& message) override {
        responses += "no " + title + ": " + message + ';';
    }
    std::string& responses;
};

/// A store with four titles. The fox has two files. The kite ("kit") is not available yet, and the hen is
/// free.
class StoreTest : public JavaTest, public RunningBook {
protected:
    StoreTest() {
        write("catalogue/products/default.json",
              R"({"success":true,"message":"","content":{"list":[)" + createTitle("fox", "1.99", "1", true) +
                  ',' + createTitle("owl", "2.99", "1", true) + ',' + createTitle("kit", "0.99", "1", false) +
                  ',' + createTitle("hen", "0", "1", true) + "]}}");
        // The keys are the `inAppId` values from `createTitle`. The kite and the hen have no price
        // here.
        write("prices.json", R"({"fox.full":1.99,"owl.full":2.99})");
        addPackage("fox/Resources/1/obb/full/main.1.fox.obb");
        addPackage("fox/Resources/1/obb/full/sounds.1.fox.obb");
        // This patch belongs to version 2, while the catalogue above still lists version 1 of the
        // fox.
        addPackage("fox/Resources/2/obb/patch/patch.2.fox.obb");
        addPackage("owl/Resources/1/obb/full/main.1.owl.obb");
        // The services ask the shared instance for the language and the product id, so the
        // destructor must remove it before this object is gone.
        RunningBook::setSharedInstance(this);
    }
    ~StoreTest() override { RunningBook::setSharedInstance(nullptr); }
    std::string getLanguage() const override { return language; }
    std::string getProductId() const override { return "p-fox"; }

    // The name fills three fields: "fox" gives the product id "p-fox", the purchase id "fox.full"
    // and the bundle name "fox". The texts are inserted without escaping, so they must not contain
    // quotes or backslashes.
    static std::string createTitle(const std::string& name, const std::string& price,
                                   const std::string& version, bool available) {
        return R"({"productId":"p-)" + name + R"(","inAppId":")" + name + R"(.full","bundleName":")" + name +
               R"(","price":")" + price + R"(","minVersion":"1.0","resourcesVersion":")" + version +
               R"(","visible":true,"available":)" + (available ? "true" : "false") + '}';
    }
    /// Copies an archive with the file "assets/pages/1.plist" to the simulated server.
    void addPackage(const std::string& name) {
        auto file = data / "catalogue/bucket" / name;
        // `copy_file` does not create folders. It also fails if the target exists, so a package
        // can be added only once under the same name.
        create_directories(file.parent_path());
        std::filesystem::path archive = TEST_DATA "/../../desktop/data/title.obb";
        copy_file(archive.lexically_normal(), file);
    }

    /// Runs frames until an event begins with `line`. Returns all events until then.
    std::vector<std::string> waitForEvent(const std::string& line) {
        // Compares only the beginning of a line, and also finds events that came before the call.
        // In that case no frame is run.
        auto told = [&] {
            return std::ranges::any_of(events.lines, [&](auto& l) { return l.starts_with(line); });
        };
        // The limit turns a missing event into a failed test instead of an endless loop.
        for (int frames = 0; frames < 1000 && !told(); ++frames) runFrame();
        EXPECT_TRUE(told()) << line << " never came";
        // Leaves an empty list behind, so the next call does not find the same event again. After
        // a failure, the result holds the events that did come.
        return std::exchange(events.lines, {});
    }
    // Responses are delivered before the step, so the frame can already react to them.
    void runFrame() {
        java.deliverResponsesToApp();
        engine::Director::shared().step(0);
    }

    EventRecorder events;
    // `getLanguage` reads this on each call, so a test can switch the language while it runs.
    std::string language = "EN-US";
};
