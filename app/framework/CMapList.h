// A list in the order of last use, whose items are found at once.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include <list>
#include <unordered_map>

namespace app::VX {

template <class T> using DoubleLinedList = std::list<T>;

template <class T> class CMapList {
 public:
  void InsertToHead(T* t) {
    if (!Reflesh(t)) m_FindMap[t] = m_DLink.insert(m_DLink.begin(), t);
  }
  bool Reflesh(T* t) {  // moves it to the head; false: it is not here
    if (Find(t)) m_DLink.splice(m_DLink.begin(), m_DLink, m_FindMap.at(t));
    return Find(t);
  }
  void Remove(T* t) {
    if (const auto found = m_FindMap.extract(t)) m_DLink.erase(found.mapped());
  }
  void Pop() { Remove(Back()); }
  T* Back() const { return m_DLink.empty() ? nullptr : m_DLink.back(); }
  int Size() const { return int(m_DLink.size()); }
  bool Find(T* t) const { return m_FindMap.contains(t); }
  void Clear() {
    m_DLink.clear();
    m_FindMap.clear();
  }

 private:
  DoubleLinedList<T*> m_DLink;
  std::unordered_map<T*, typename DoubleLinedList<T*>::iterator> m_FindMap;
};

}  // namespace app::VX
