#include "game/services/resources/ApkUpdateModel.h"

#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Mobile.h"

namespace game::resources
{

using namespace engine;

static const char *const INCOMPLETE = "文件不完整", *const UNWRITTEN = "无法写入存储空间";

bool ApkUpdateVO::needUpdate() const
{
    return Mobile::needUpdate(remoteVer, localVer);
}

// Three decimal numbers of up to nine digits: versions become part of file names.
static bool isVersion(std::string_view text)
{
    int numbers = 0, digits = 0;
    for (const char c : std::string(text) + '.') {
        if (c == '.') {
            if (!digits) return false;
            ++numbers;
            digits = 0;
        } else {
            if (c < '0' || c > '9' || digits == 9) return false;
            ++digits;
        }
    }
    return numbers == 3;
}

// Whether data from this address is safe from changes on its way: it comes by HTTPS, or from this device.
static bool isSafe(std::string_view url)
{
    if (url.starts_with("https://")) return true;
    for (const std::string_view own : {"http://127.0.0.1", "http://localhost", "http://[::1]"})
        if (url.starts_with(own) && url.find('@') == url.npos &&
            (url.size() == own.size() || url[own.size()] == ':' || url[own.size()] == '/'))
            return true;
    return false;
}

// The size that the server gives is meant for display and may be rounded. So only less than half of it counts as incomplete: an error page
// in place of the file is far smaller.
static bool hasSize(const std::string& bytes, double kilobytes)
{
    return !bytes.empty() && !(double(bytes.size()) < kilobytes * 1024 / 2);
}

std::string ApkUpdateModel::getLoadSize(double kilobytes)
{
    kilobytes = kilobytes > 0 ? std::min(std::round(kilobytes), 1e9) : 0; // the server may send any number
    if (!(kilobytes > 100)) return text(kilobytes, "KB");
    const int64_t hundredths = int64_t((kilobytes / 1024 + 1e-6) * 100);
    return text(hundredths / 100, ".", hundredths % 100 / 10, hundredths % 10, "MB");
}

void ApkUpdateModel::checkUpdate(const std::string& base)
{
    _serverAddress = base;
    _http->get(this, Http::join(base, "version/" + Mobile::version), [this](const HttpAnswer& answer) { onVersion(answer); });
}

void ApkUpdateModel::onVersion(const HttpAnswer& answer)
{
    _reply = answer ? Record::parse(withoutBom(answer.body)).value_or(Record()) : Record();
    const Record stored = StoredData::versions();
    _patch = {Mobile::version, _reply["version"].text(), _reply["psize"].number(), nullptr};
    bool goodData = true;
    _newerData.clear();
    for (const StoredData::File& file : StoredData::FILES) {
        const double size = &file == &StoredData::FILES[StoredData::TABLES] ? _reply["bsize"].number() : 1;
        const ApkUpdateVO item{stored[file.name].text(), _reply[file.name].text(), size, &file};
        goodData = goodData && isVersion(item.remoteVer);
        if (item.needUpdate()) _newerData.push_back(item);
    }
    if (!goodData) _newerData.clear();
    const bool usable = isVersion(_patch.remoteVer) && (goodData || _patch.needUpdate());
    if (!usable) {
        Log::warning("the update server sent no usable reply");
        Core::reportStep("2903");
        return finish();
    }

    Core::reportStep("2005");
    if (!_patch.needUpdate()) return offerData();
    _patching = true;
    offer(
        "更新包", _patch.loadSize, [this] { downloadPatch(); }, "2904");
}

void ApkUpdateModel::offerData()
{
    if (_newerData.empty()) return finish();
    double size = 0;
    for (const ApkUpdateVO& item : _newerData) size += item.loadSize;
    _patching = false;
    offer(
        "配置文件包", size, [this] { downloadData(); }, "2905");
}

void ApkUpdateModel::offer(const std::string& what, double size, std::function<void()> accept, const char* declined)
{
    _onAccept = std::move(accept);
    AlertMsg::show("需要下载" + getLoadSize(size) + "的" + what + ",是否继续?", {this, [this](bool) { _onAccept(); }},
                   {this, [this, declined](bool) {
                        Core::reportStep(declined);
                        after(Milliseconds(300), Mobile::exit); // once the report is on its way
                    }});
}

// Downloads a file and stores it by `keep`, which runs on another thread.
void ApkUpdateModel::download(const std::string& path, Keep keep, std::function<void()> done)
{
    const std::string url = Http::join(_reply["url"].text(), path);
    Log::info("下载:", url);
    _http->download(
        _downloads.get(), url,
        [this, keep = std::move(keep), done = std::move(done)](HttpAnswer answer) {
            if (!answer) return failed("网络异常");
            Loop::current().inBackground<const char*>(
                _downloads.get(), [keep, bytes = std::move(answer.body)] { return keep(bytes); },
                [this, done](const char* fault) {
                    if (fault) return failed(fault);
                    done();
                });
        },
        [this](size_t received, size_t expected) {
            _signal->dispatch(ApkUpdateSignal::TYPE_UPDATE_PROGRESS, expected ? double(received) / double(expected) : 0.);
        });
}

void ApkUpdateModel::downloadData()
{
    begin("2008");
    _missing = _newerData.size();
    for (const ApkUpdateVO& item : _newerData)
        download(
            item.file->download,
            [file = item.file](const std::string& bytes) {
                if (!file->isWhole(bytes)) return INCOMPLETE;
                return Files::write(Place::STORAGE, file->path, bytes) ? nullptr : UNWRITTEN;
            },
            [this] {
                if (--_missing == 0) recordVersions();
            });
}

// Comes last: if the program ends before this, the next start downloads the files again.
void ApkUpdateModel::recordVersions()
{
    Record versions = StoredData::versions();
    for (const ApkUpdateVO& item : _newerData) versions.set(item.file->name, item.remoteVer);
    Loop::current().inBackground<bool>(
        _downloads.get(), [versions] { return StoredData::setVersions(versions); },
        [this](bool) {
            Core::reportStep("2009");
            end();
            finish();
        });
}

void ApkUpdateModel::downloadPatch()
{
    begin("2006");
    const std::string file = "dovrin_" + _patch.localVer + "_" + _patch.remoteVer + ".patch", url = _reply["url"].text();
    if (!Mobile::patch) return failed("此设备无法安装更新包");
    // The patch is program code: neither the patch nor the reply that named its address may have been changed on the way.
    if (!isSafe(_serverAddress) || !isSafe(url)) {
        Log::error("patch refused, as its address or that of the update server is not safe: ", url);
        return failed("更新包无法通过安全校验");
    }
    download(
        "patch/" + file,
        [file, size = _patch.loadSize, digest = _reply["psha256"].text()](const std::string& bytes) {
            if (!hasSize(bytes, size)) return INCOMPLETE;
            if (!digest.empty() && strcasecmp(Digest::sha256Hex(bytes).c_str(), digest.c_str())) return INCOMPLETE;
            const bool written = Files::remove(Place::EXTERNAL, "patch") && Files::write(Place::EXTERNAL, "patch/" + file, bytes) &&
                                 Files::remove(Place::EXTERNAL, "new") && Files::makeFolder(Place::EXTERNAL, "new");
            return written ? nullptr : UNWRITTEN;
        },
        [this, file] {
            Core::reportStep("2007");
            end();
            awaitMerger(0);
            Mobile::patch("", Files::path(Place::EXTERNAL, StoredData::patchedPackage(_patch.remoteVer)),
                          Files::path(Place::EXTERNAL, "patch/" + file));
        });
}

// The device sends no reply when it merges a patch, so the growth of the new package is watched. After a success the device replaces this
// program by the new one.
void ApkUpdateModel::awaitMerger(size_t merged, int looks)
{
    const auto size = [this] { return Files::size(Place::EXTERNAL, StoredData::patchedPackage(_patch.remoteVer)); };
    after(std::chrono::seconds(30), [this, merged, looks, size] {
        if (size() > merged) return awaitMerger(size());
        if (looks > 1) return awaitMerger(merged, looks - 1);
        // The merger may have gone on by the time the player answers: a new download would delete its files.
        _onAccept = [this, merged, size] {
            if (size() > merged) return awaitMerger(size());
            downloadPatch();
        };
        failed("更新包未能安装");
    });
}

void ApkUpdateModel::begin(const char* step)
{
    _main->dispatch(MainSignal::TYPE_SHOW_UPDATE, true);
    Core::reportStep(step);
    _downloads = std::make_unique<Listener>();
}

void ApkUpdateModel::end()
{
    _downloads.reset();
    _main->dispatch(MainSignal::TYPE_SHOW_UPDATE, false);
}

void ApkUpdateModel::failed(const std::string& why)
{
    end();
    Core::reportStep("2906");
    const auto goOn = [this](bool) {
        if (_patching)
            offerData();
        else
            finish();
    };
    AlertMsg::show("下载失败:" + why + "。是否重试? 取消则使用现有数据继续。", {this, [this](bool) { _onAccept(); }}, {this, goOn});
}

void ApkUpdateModel::finish()
{
    _command->doSignal(ANECmdSignal::TYPE_CHECK_UPDATE_FINISH);
}

}
