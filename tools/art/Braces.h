#pragma once
// What stands in braces in an art file. With the values w = 100 and level = 2,
//   "{w}" gives 100, "{w/2-4}" gives 46 and "{level:tin|silver|gold}" gives silver.
// Without a name before the colon, "{a|b|c}" goes by the value n, the number of the variant.
#include <map>
#include <string>
#include <string_view>
#include <vector>

using Values = std::map<std::string, std::string, std::less<>>;

std::string FillBraces(std::string_view text, const Values& values);

// The names that "food_{1..6}" or "coin_{small|big}" stands for.
std::vector<std::string> AllVariants(std::string_view name);
