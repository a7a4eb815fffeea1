/*
 * Packs named byte arrays into a cabinet with libgcab and unpacks them again. Save builds one
 * folder from the map, writes the cabinet to a memory stream and only then hands the bytes to
 * Z_SaveFiles. Load reads the whole file, adds up the declared sizes, extracts and then fills the
 * map, so after a failure the map is empty. The failing calls of the library go through Run, which
 * turns a GError into a line of the caller's Z_Error.
 */
#include "host/package/Z_Cabinet.h"

#include "host/base/Z_FileName.h"
#include "host/base/Z_SaveFiles.h"

#include <QFile>

// GLib has members of this name.
#undef signals
#include <libgcab.h>

namespace {

// More than any office has; a few damaged bytes could ask for far more.
constexpr quint64 largestContent = quint64{1} << 30;

// The overloads for exact types win over the conversion to gpointer, so g_object_unref gets none
// of the GLib types that are no GObjects.
struct Free {
    void operator()(gpointer object) const { g_object_unref(object); }
    void operator()(GBytes *bytes) const { g_bytes_unref(bytes); }
    void operator()(GDateTime *time) const { g_date_time_unref(time); }
    void operator()(GError *error) const { g_error_free(error); }
};
template <class T> using Handle = std::unique_ptr<T, Free>;

// The cabinet looks at the bytes and never owns them.
Handle<GBytes> Lend(const QByteArray &bytes) {
    // Nothing is copied here: the array must stay unchanged for as long as anything refers to the
    // result.
    return Handle<GBytes>{g_bytes_new_static(bytes.constData(), gsize(bytes.size()))};
}

// Runs a call of the library, whose reason for a failure goes into the error.
template <class Call> bool Run(const QString &path, Z_Error &error, Call call) {
    GError *raw = nullptr;
    const bool done = call(&raw);
    const Handle<GError> reason{raw};
    if (!done) error.AddTailDetailError(u"%1: %2"_s.arg(path, reason ? QString::fromUtf8(reason->message) : QString{}));
    return done;
}

} // namespace

// The result points into the map, so it ends with the next Load or with the cabinet itself.
const QByteArray *Z_Cabinet::GetFile(const QString &name) const {
    const auto file = files_.constFind(name);
    return file == files_.constEnd() ? nullptr : &*file;
}

bool Z_Cabinet::Save(const QString &path, Z_Error &error) const {
    const Handle<GCabFolder> folder{gcab_folder_new(GCAB_COMPRESSION_MSZIP)};
    const Handle<GCabCabinet> cabinet{gcab_cabinet_new()};
    const Handle<GDateTime> now{g_date_time_new_now_local()};
    const Handle<GOutputStream> stream{g_memory_output_stream_new_resizable()};
    const bool packed = Run(path, error, [&](GError **reason) {
        for (const auto &[name, content] : files_.asKeyValueRange()) {
            // The file takes its own reference, so the handle may go at the end of this line; the
            // data stays in files_ until the cabinet is written.
            const Handle<GCabFile> file{gcab_file_new_with_bytes(name.toUtf8().constData(), Lend(content).get())};
            gcab_file_set_date_time(file.get(), now.get());
            if (!gcab_folder_add_file(folder.get(), file.get(), false, nullptr, reason)) return false;
        }
        return gcab_cabinet_add_folder(cabinet.get(), folder.get(), reason) &&
               gcab_cabinet_write_simple(cabinet.get(), stream.get(), nullptr, nullptr, nullptr, reason);
    });
    if (!packed) return false;

    auto *const memory = G_MEMORY_OUTPUT_STREAM(stream.get());
    const auto *const data = static_cast<const char *>(g_memory_output_stream_get_data(memory));
    Z_SaveFiles file;
    // The raw array is a view of the stream's buffer. The stream was declared before the file and
    // so outlives it.
    return file.Add(path, QByteArray::fromRawData(data, qsizetype(g_memory_output_stream_get_data_size(memory))), error) &&
           file.Commit(error);
}

bool Z_Cabinet::Load(const QString &path, Z_Error &error) {
    files_.clear();
    QFile source{ToNativePath(path)};
    if (!source.open(QIODevice::ReadOnly)) return error.AddTailDetailError(u"%1: %2"_s.arg(path, source.errorString())), false;
    const QByteArray bytes = source.readAll();

    const Handle<GCabCabinet> cabinet{gcab_cabinet_new()};
    const Handle<GInputStream> stream{g_memory_input_stream_new_from_bytes(Lend(bytes).get())};
    if (!Run(path, error, [&](GError **reason) { return gcab_cabinet_load(cabinet.get(), stream.get(), nullptr, reason); }))
        return false;

    std::vector<GCabFile *> files;
    quint64 size = 0;
    const GPtrArray *const folders = gcab_cabinet_get_folders(cabinet.get());
    for (guint i = 0; i < folders->len; ++i) {
        GSList *const list = gcab_folder_get_files(static_cast<GCabFolder *>(folders->pdata[i]));
        for (const GSList *entry = list; entry; entry = entry->next) {
            files.push_back(static_cast<GCabFile *>(entry->data));
            size += gcab_file_get_size(files.back());
        }
        // Frees the nodes alone. The files belong to their folders, and the cabinet keeps those
        // until Load returns.
        g_slist_free(list);
    }
    // Asked before anything is unpacked, and of the sum: two files of 600 MiB make 1200 and are
    // refused, while exactly 1024 MiB pass.
    if (size > largestContent) return error.AddTailDetailError(u"%1: too large"_s.arg(path)), false;

    const bool unpacked = Run(path, error, [&](GError **reason) {
        // Without a path the contents stay in memory, where gcab_file_get_bytes finds them.
        return gcab_cabinet_extract_simple(cabinet.get(), nullptr, nullptr, nullptr, nullptr, reason);
    });
    if (!unpacked) return false;
    for (GCabFile *const file : files) {
        gsize length = 0;
        GBytes *const content = gcab_file_get_bytes(file);
        const auto *const data = content ? static_cast<const char *>(g_bytes_get_data(content, &length)) : nullptr;
        // A file without bytes is kept as an empty array, so GetFile still finds its name. Of two
        // files with the same name the later one stays.
        AddFile(QString::fromUtf8(gcab_file_get_name(file)), QByteArray{data, qsizetype(length)});
    }
    return true;
}
