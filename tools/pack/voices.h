// Makes spoken clips from Chinese text.
#pragma once
#include <string>
#include <vector>

std::string voiceId(const std::string& text);
std::vector<std::string> readings(const std::vector<std::string>& texts);  // how each is read, in pinyin
void speak(const std::string& reading, const std::string& file);           // throws when it cannot
