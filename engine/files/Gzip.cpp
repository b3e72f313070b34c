/*
 * Packs and unpacks gzip data in memory with zlib. Gzip does it in one step into a buffer of
 * sufficient size, Gunzip piece by piece, as the unpacked size isn't known beforehand.
 */
#include "engine/files/Gzip.h"

#include <zlib.h>

#include <algorithm>
#include <new>

namespace engine {

// Adding 16 to the window bits makes zlib use gzip's header and checksum instead of its own.
static constexpr int gzipForm = 16 + MAX_WBITS;

std::string Gzip(std::string_view bytes, int level) {
    z_stream stream{};
    if (deflateInit2(&stream, level, Z_DEFLATED, gzipForm, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    // The bound holds for the worst case, so a single deflate with Z_FINISH is enough.
    std::string out(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(out.data());
    stream.avail_out = static_cast<uInt>(out.size());
    deflate(&stream, Z_FINISH);
    out.resize(stream.total_out);
    deflateEnd(&stream);
    return out;
}

std::optional<std::string> Gunzip(std::string_view bytes, size_t longest) {
    z_stream stream{};
    if (inflateInit2(&stream, gzipForm) != Z_OK) return std::nullopt;
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    std::string out;
    int result = Z_OK;
    while (result == Z_OK) {
        // One byte beyond `longest` is allowed, to tell a full result from one that is too long:
        // with 100, a 101st byte ends the loop below.
        const size_t before = out.size(),
                     room = std::min(longest + 1 - before, std::max<size_t>(bytes.size() * 4, 4096));
        out.resize(before + room);
        stream.next_out = reinterpret_cast<Bytef*>(out.data() + before);
        stream.avail_out = static_cast<uInt>(room);
        result = inflate(&stream, Z_NO_FLUSH);
        out.resize(stream.total_out);
        if (out.size() > longest) result = Z_BUF_ERROR;
    }
    inflateEnd(&stream);
    // Bytes that break off early end in Z_BUF_ERROR, and so give none.
    return result == Z_STREAM_END ? std::optional(std::move(out)) : std::nullopt;
}

}  // namespace engine
