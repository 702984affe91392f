// Converts file names between QString and std::filesystem::path.
#pragma once

#include <QFile>
#include <filesystem>

namespace orv {

inline std::filesystem::path HostPath(const QString& fileName) {
  return QFile::encodeName(fileName).toStdString();
}

inline QString FromHostPath(const std::filesystem::path& path) {
  return QFile::decodeName(path.c_str());
}

}  // namespace orv
