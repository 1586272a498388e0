#pragma once
// The MD5 digest, which names files and signs requests where a server wants it so. Keeps nothing secret.
#include <openssl/evp.h>

#include <string>
#include <string_view>

inline std::string Md5(std::string_view bytes) {  // 32 small hexadecimal digits
  unsigned char digest[16];
  EVP_Digest(bytes.data(), bytes.size(), digest, nullptr, EVP_md5(), nullptr);
  std::string digits;
  for (const unsigned char byte : digest) {
    digits += "0123456789abcdef"[byte >> 4];
    digits += "0123456789abcdef"[byte & 15];
  }
  return digits;
}
