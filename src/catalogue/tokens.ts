/**
 * Entries that pages use as data: element ids, style classes, codes that are compared or sent.
 * Tokens read the same in every language, and no page section can replace them.
 */
export const tokens = {
  // Directory
  old_add_class_services: 'old-view',
  search_category_services: 'search-category',
  form_internal_search_services: 'NO',
  distance_unit_mi_services: 'MI',
  distance_unit_m_services: 'M',
  distance_unit_k_services: 'K',
  call_disp_none_services: 'none',
  rating_disp_block_services: 'block',
  isfrom_drictory_services: 'isFromDirectory',
  filter_type_services: 'Distance',
  filter_type_ratting_services: 'ratting',
  Filter_search_distance_services: 'distance',
  output_weatherlist_services: 'weatherList',
  // Tools
  in_serach_click_weather_geocode_weatherloaction_tools: 'weatherLocation',
  in_serach_click_weather_geocode_weatherlist_tools: 'weatherList',
  // Quiz
  prefix_exam_quiz: 'exam',
  // Payment tabs
  caaaard_food: 'Card',
} as const;
