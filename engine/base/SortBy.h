#pragma once
// Sorts by what is told of each, the least first. Each is asked once, and equals stay in their order.
//
//     SortBy(pets, [](const Pet& pet) { return std::pair(-pet.stars, pet.name); });

#include <algorithm>
#include <utility>
#include <vector>

namespace engine {

template <class T, class By>
void SortBy(std::vector<T>& list, const By& by) {
    std::vector<std::pair<decltype(by(list[0])), size_t>> ranked;
    ranked.reserve(list.size());
    for (const T& one : list) ranked.emplace_back(by(one), ranked.size());
    std::ranges::sort(ranked);
    std::vector<T> sorted;
    sorted.reserve(list.size());
    for (const auto& [rank, place] : ranked) sorted.push_back(std::move(list[place]));
    list = std::move(sorted);
}

}  // namespace engine
