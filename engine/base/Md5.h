#pragma once
// The MD5 digest, which names files and signs requests where a server wants it so. Keeps nothing secret.
#include <string>
#include <string_view>

std::string Md5(std::string_view bytes);  // 32 small hexadecimal digits
