/*
 * Checks a signature over the SHA-1 digest of a text with OpenSSL. Key and signature are decoded
 * from Base64 first; what can't be decoded becomes empty bytes, and IsSignedBy then answers false.
 */
#include "platform/Signature.h"

#include <openssl/evp.h>
#include <openssl/x509.h>

#include <memory>
#include <vector>

namespace platform {

using Bytes = std::vector<unsigned char>;

static Bytes FromBase64(std::string_view text) {
    Bytes bytes(text.size() / 4 * 3 + 3);
    const int size = text.empty() || text.size() % 4 != 0
                         ? -1
                         : EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(text.data()),
                                           static_cast<int>(text.size()));
    // EVP_DecodeBlock counts the padding as bytes too: "TWE=" gives 3, of which 2 are real.
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    bytes.resize(size < 0 ? 0 : static_cast<size_t>(size) - padding);
    return bytes;
}

bool IsSignedBy(std::string_view publicKey, std::string_view text, std::string_view signature) {
    const Bytes keyBytes = FromBase64(publicKey), signatureBytes = FromBase64(signature);
    // d2i_PUBKEY moves the pointer it is given, so it gets one of its own.
    const unsigned char* at = keyBytes.data();
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(
        d2i_PUBKEY(nullptr, &at, static_cast<long>(keyBytes.size())), &EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    // The chain stops before a null is used. A wrong signature gives 0 and an error may give a
    // negative number, so only 1 counts.
    return key && context && !signatureBytes.empty() &&
           EVP_DigestVerifyInit(context.get(), nullptr, EVP_sha1(), nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), signatureBytes.data(), signatureBytes.size(),
                            reinterpret_cast<const unsigned char*>(text.data()), text.size()) == 1;
}

}  // namespace platform
