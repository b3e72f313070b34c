// What the shop of a phone signs is told from what somebody made up.

#include "platform/Signature.h"

#include <gtest/gtest.h>
#include <openssl/evp.h>
#include <openssl/x509.h>

namespace {

class SignatureTest : public testing::Test {
  protected:
    // Each test gets a key pair of its own, which the destructor frees. No key has to be stored
    // with the tests.
    SignatureTest() : key(EVP_RSA_gen(1024)) {}
    ~SignatureTest() override { EVP_PKEY_free(key); }

    static std::string ToBase64(const unsigned char* bytes, size_t size) {
        // Base64 takes 4 characters for every 3 bytes begun, and EVP_EncodeBlock() adds a closing
        // zero. A signature of 128 bytes needs 4 * 43 + 1 = 173, and resize() cuts the zero off
        // again.
        std::string text(4 * ((size + 2) / 3) + 1, ' ');
        text.resize(static_cast<size_t>(
            EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes, static_cast<int>(size))));
        return text;
    }
    std::string PublicKey() const {
        unsigned char* bytes = nullptr;
        // Given a null pointer, i2d_PUBKEY() allocates the buffer itself, so it must be freed with
        // OPENSSL_free(), after the text has been made.
        const int size = i2d_PUBKEY(key, &bytes);
        const std::string text = ToBase64(bytes, static_cast<size_t>(size));
        OPENSSL_free(bytes);
        return text;
    }
    std::string Sign(const std::string& text) const {
        EVP_MD_CTX* context = EVP_MD_CTX_new();
        const auto* bytes = reinterpret_cast<const unsigned char*>(text.data());
        size_t size = 0;
        EVP_DigestSignInit(context, nullptr, EVP_sha1(), nullptr, key);
        // Without a buffer this call only reports the room a signature may need. The second one
        // signs and sets size to the length really used.
        EVP_DigestSign(context, nullptr, &size, bytes, text.size());
        std::vector<unsigned char> signature(size);
        EVP_DigestSign(context, signature.data(), &size, bytes, text.size());
        EVP_MD_CTX_free(context);
        return ToBase64(signature.data(), size);
    }

    EVP_PKEY* const key;
};

TEST_F(SignatureTest, FitsOneTextOnly) {
    const std::string text = R"({"productId": "pack3"})", signature = Sign(text);
    EXPECT_TRUE(platform::IsSignedBy(PublicKey(), text, signature));
    EXPECT_FALSE(platform::IsSignedBy(PublicKey(), R"({"productId": "pack6"})", signature));
    EXPECT_FALSE(platform::IsSignedBy(PublicKey(), text, Sign("")));
    // Nonsense is tried as signature and as key. Either must give a plain false, not an exception
    // or a crash.
    for (const char* nonsense : {"", "====", "AAAA", "no signature"}) {
        EXPECT_FALSE(platform::IsSignedBy(PublicKey(), text, nonsense)) << nonsense;
        EXPECT_FALSE(platform::IsSignedBy(nonsense, text, signature)) << nonsense;
    }
}

}  // namespace
